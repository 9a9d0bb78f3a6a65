#pragma once
#include <mutex>
#include <utility>
#include <vector>

// Keeps objects that are costly to make, so that they can be used again. Any thread may take and return them.
template <class T>
class ObjectPool {
public:
    explicit ObjectPool(int initPoolSize) : poolList(initPoolSize) {}

    T GetObj() {
        {
            const std::lock_guard hold(lock_);
            if (!poolList.empty()) {
                T obj = std::move(poolList.back());
                poolList.pop_back();
                return obj;
            }
        }
        return T();
    }
    void ReleaseObj(T obj) {
        const std::lock_guard hold(lock_);
        poolList.push_back(std::move(obj));
    }

private:
    std::mutex lock_;
    std::vector<T> poolList;
};
