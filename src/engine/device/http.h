#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/scene/routine.h"

// A request to a web server, http or https. It runs in the background, and the answer arrives in a later frame. The
// request continues even when all its Http objects are gone.
class Http {
public:
    using Fields = std::vector<std::pair<std::string, std::string>>;
    struct File {
        std::string field, name, type, bytes;
    };
    struct State;
    static constexpr size_t kLongestBody = 1 << 20;  // bytes of an answer, unless the caller sets another limit

    static Http Get(const std::string& address, size_t longestBody = kLongestBody);
    static Http Head(const std::string& address);
    static Http Post(const std::string& address, const Fields& form);
    static Http PostBytes(const std::string& address, std::string body, std::string type);
    static Http PostFile(const std::string& address, File file);
    static std::string Escape(std::string_view text);      // writes a space as %20
    static std::string EscapeForm(std::string_view text);  // writes a space as +
    // Returns the address without its query and fragment, for logs, because a query can carry session keys.
    static std::string Shown(std::string_view address);
    // Returns the host that the address leads to, in lower case; empty if the address can't be read.
    static std::string Host(const std::string& address);
    static inline std::string userAgent = "Parlour/1.0";

    Http() = default;
    bool Done() const;
    float Progress() const;
    bool Failed() const;        // whether there is an error; a status of 400 or above is one
    std::string Error() const;  // a readable text, empty if there is no error
    const std::string& Body() const;
    std::string Header(std::string_view name) const;
    void Cancel();             // ends the request at once, with an error
    Routine Finished() const;  // co_await request.Finished()

private:
    static Http Send(std::shared_ptr<State> state);
    std::shared_ptr<State> state_;
};

// Returns the address with these fields added to its query, their values escaped.
std::string WithQuery(std::string address, const Http::Fields& values);
