#include "ui/web_view.h"

#include <algorithm>
#include <array>

#include "engine/device/device.h"

namespace {

constexpr std::array<std::string_view, 12> kBlocks{"p",  "br", "div", "li", "tr", "h1",
                                                   "h2", "h3", "h4",  "ul", "ol", "table"};
constexpr std::array<std::string_view, 4> kUnseen{"head", "script", "style", "title"};
constexpr std::array<std::pair<std::string_view, std::string_view>, 6> kSigns{
    {{"amp", "&"}, {"lt", "<"}, {"gt", ">"}, {"quot", "\""}, {"#39", "'"}, {"nbsp", " "}}};

template <class List>
bool Has(const List& list, std::string_view name) {
    return std::find(list.begin(), list.end(), name) != list.end();
}

// "/P class=…" is "p".
std::string NameOf(std::string_view tag) {
    if (tag.starts_with('/')) tag.remove_prefix(1);
    std::string name(tag.substr(0, tag.find_first_of(" \t\r\n/")));
    std::transform(name.begin(), name.end(), name.begin(), [](unsigned char c) { return std::tolower(c); });
    return name;
}

}  // namespace

std::string ReadableText(std::string_view html) {
    std::string text, unseen;
    const auto add = [&](std::string_view more) {
        const bool blank = more.find_first_not_of(" \t\r\n") == more.npos;
        const bool begins = text.empty() || text.ends_with('\n');
        if (!unseen.empty() || (blank && (begins || text.ends_with(' ')))) return;
        text += blank ? " " : more;
    };
    while (!html.empty()) {
        const char first = html.front();
        size_t length = 1;
        if (first == '<') {
            length = std::min(html.find('>'), html.size() - 1) + 1;
            const auto tag = html.substr(1, length - 2);
            const auto name = NameOf(tag);
            if (Has(kUnseen, name) && (unseen.empty() || unseen == name)) unseen = tag.starts_with('/') ? "" : name;
            if (Has(kBlocks, name) && !text.empty() && !text.ends_with("\n\n")) text += '\n';
            if (name == "li" && !tag.starts_with('/')) text += "\u2022 ";
        } else if (const size_t end = html.substr(0, 8).find(';'); first == '&' && end != html.npos) {
            const auto sign = std::find_if(kSigns.begin(), kSigns.end(),
                                           [name = html.substr(1, end - 1)](const auto& s) { return s.first == name; });
            if (sign != kSigns.end()) length = end + 1;
            add(sign != kSigns.end() ? sign->second : "&");
        } else {
            add(html.substr(0, 1));
        }
        html.remove_prefix(length);
    }
    return text;
}

void WebView::Build() {
    object->Add<Panel>();
    Image({}, "PLATE", size_ + Vec2{2 * edge_, 2 * edge_});  // its round corners lie outside
    window_ = ListAt({}, size_ - Vec2{2 * edge_, 2 * edge_});
    const auto in = In(window_->Content());
    text_ = Text({}, static_cast<int>(size_.x - 2 * edge_));
    text_->SetPivot(Pivot::kTopLeft);
    text_->object->SetLocalPosition({edge_ - size_.x / 2, 0});
    text_->SetFlow(Label::Flow::kWrap);
    text_->SetMarks(false);
}

void WebView::Load(const std::string& address) {
    if (!Device::IsWebAddress(address)) return;
    if (!pages_.empty()) pages_.resize(shown_ + 1);
    pages_.push_back(address);
    shown_ = static_cast<int>(pages_.size()) - 1;
    Fetch();
}

void WebView::Move(int pages) {
    if (!CanMove(pages)) return;
    shown_ += pages;
    Fetch();
}

void WebView::Fetch() {
    loading_.Stop();
    loading_ = Start(Show(Http::Get(Address())));
}

Routine WebView::Show(Http request) {
    co_await request.Finished();
    text_->SetText(ReadableText(request.Failed() ? TextOf(LTEXTUIIDX::M_CAN_NOT_JOIN_SERVER) : request.Body()));
    text_->SetHeight(static_cast<int>(text_->PrintedSize().y));
    window_->ResetPosition();
    if (onLoad) onLoad();
}
