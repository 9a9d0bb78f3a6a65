#include "ui/web_view.h"

#include <algorithm>
#include <array>

#include "core/text/tables/app.h"
#include "engine/device/device.h"

namespace {

constexpr std::array<std::string_view, 12> kBlocks{"p",  "br", "div", "li", "tr", "h1",
                                                   "h2", "h3", "h4",  "ul", "ol", "table"};
constexpr std::array<std::string_view, 4> kUnseen{"head", "script", "style", "title"};
constexpr std::array<std::pair<std::string_view, std::string_view>, 6> kSigns{
    {{"amp", "&"}, {"lt", "<"}, {"gt", ">"}, {"quot", "\""}, {"#39", "'"}, {"nbsp", " "}}};

constexpr float kColumn = 880, kGap = 14;
constexpr Style::Type kHeading{36, Color::Hex(0x14573D), "title", Pivot::kTopLeft},
    kLine{26, Style::kInk, "regular", Pivot::kTopLeft};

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

std::vector<PageLine> ReadableLines(std::string_view html) {
    std::vector<PageLine> lines(1);
    std::string unseen;
    const auto add = [&](std::string_view more) {
        std::string& line = lines.back().text;
        const bool blank = more.find_first_not_of(" \t\r\n") == more.npos;
        if (!unseen.empty() || (blank && (line.empty() || line.ends_with(' ')))) return;
        line += blank ? " " : more;
    };
    while (!html.empty()) {
        const char first = html.front();
        size_t length = 1;
        if (first == '<') {
            length = std::min(html.find('>'), html.size() - 1) + 1;
            const auto tag = html.substr(1, length - 2);
            const auto name = NameOf(tag);
            const bool opens = !tag.starts_with('/');
            if (Has(kUnseen, name) && (unseen.empty() || unseen == name)) unseen = opens ? name : "";
            if (Has(kBlocks, name) && !lines.back().text.empty()) lines.emplace_back();
            if (Has(kBlocks, name)) lines.back().title = opens && name[0] == 'h';
            if (name == "li" && opens) lines.back().text = "\u2022 ";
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
    if (lines.back().text.empty()) lines.pop_back();
    return lines;
}

void WebView::Build() {
    object->Add<Panel>();
    Image({}, "PLATE", size_ + Vec2{2 * edge_, 2 * edge_});  // its round corners lie outside
    window_ = ListAt({}, size_ - Vec2{2 * edge_, 2 * edge_});
}

// A column that is easy to read, however wide the screen is.
void WebView::Print(const std::vector<PageLine>& lines) {
    const float width = std::min(size_.x - 2 * edge_, kColumn);
    if (page_) page_->Destroy();
    page_ = Object::Make("page", window_->Content());
    const auto in = In(page_.get());
    float y = 0;
    for (const PageLine& line : lines) {
        if (line.title && y < 0) y -= kGap;
        Label* text = Text({-width / 2, y}, static_cast<int>(width), {}, line.title ? kHeading : kLine);
        text->SetFlow(Label::Flow::kWrap);
        text->SetMarks(false);
        text->SetText(line.text);
        text->SetHeight(static_cast<int>(text->PrintedSize().y));
        y -= text->PrintedSize().y + kGap;
    }
    window_->ResetPosition();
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
    Print(request.Failed() ? std::vector{PageLine{TextOf(LTEXTUIIDX::M_CAN_NOT_JOIN_SERVER)}}
                           : ReadableLines(request.Body()));
    if (onLoad) onLoad();
}
