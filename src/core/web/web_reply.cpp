#include "core/web/web_reply.h"

#include "core/web/palun_json.h"

namespace {

std::string_view Trimmed(std::string_view text) {
    constexpr auto kBlanks = " \t\r\n";
    const size_t from = text.find_first_not_of(kBlanks);
    return from == text.npos ? "" : text.substr(from, text.find_last_not_of(kBlanks) + 1 - from);
}

}  // namespace

std::optional<std::string> WebValue(const std::string& reply, int number) {
    const auto values = JsonText::Read(reply);
    const auto key = "jsonrtn" + std::to_string(number);
    return values && values->Has(key) ? std::optional((*values)[key]) : std::nullopt;
}

std::vector<std::string> Pieces(std::string_view text) {
    std::vector<std::string> pieces;
    for (size_t from = 0, end; from <= text.size(); from = end + 1) {
        end = std::min(text.find('|', from), text.size());
        pieces.emplace_back(Trimmed(text.substr(from, end - from)));
    }
    return pieces;
}

std::optional<bool> Accepted(const std::string& reply) {
    const auto code = NumberFrom(Pieces(WebValue(reply).value_or(""))[0]);
    return code ? std::optional(*code == 0) : std::nullopt;
}
