#pragma once
#include <fmt/format.h>

#include <functional>
#include <string>

// Lines for developers. They go to the error output; a test may read them instead.
struct EngineLog {
    static inline std::function<void(const std::string&)> sink = [](const std::string& line) {
        fmt::print(stderr, "{}\n", line);
    };
    template <class... Args>
    static void Line(fmt::format_string<Args...> form, Args&&... args) {
        sink(fmt::format(form, std::forward<Args>(args)...));
    }
};

// Runs one callback. An exception in it is logged and ends only that callback. Returns whether there was none.
template <class F>
bool Guarded(const char* what, F&& call) {
    try {
        call();
        return true;
    } catch (const std::exception& error) {
        EngineLog::Line("{}: {}", what, error.what());
        return false;
    }
}
