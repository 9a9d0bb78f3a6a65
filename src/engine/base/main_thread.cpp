#include "engine/base/main_thread.h"

#include <mutex>
#include <utility>
#include <vector>

#include "engine/base/log.h"

namespace {
std::mutex g_lock;
std::vector<std::function<void()>> g_work;
}  // namespace

void MainThread::Post(std::function<void()> work) {
    const std::lock_guard hold(g_lock);
    g_work.push_back(std::move(work));
}

void MainThread::Run() {
    std::vector<std::function<void()>> work;
    {
        const std::lock_guard hold(g_lock);
        work.swap(g_work);
    }
    for (const auto& run : work) Guarded("posted call", run);
}
