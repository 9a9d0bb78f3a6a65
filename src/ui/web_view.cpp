/*
 * Fetches web pages and lays out their text as a scrolling column of cards. Load and Move change
 * the list of addresses or the place in it, then Fetch starts Show, which waits for the answer and
 * has Print replace the old page object with a new sheet. The sheet works downwards from y = 0 in
 * one pass, so a card gets its height only when its lines are printed.
 */
#include "ui/web_view.h"

#include <algorithm>

#include "core/text/tables/app.h"
#include "engine/device/device.h"

namespace {

constexpr float kColumn = 880, kEdge = 28, kGap = 12;

// Shows the lines of a page: titles by themselves, everything else on cards. Each heading begins a new card.
class PageSheet : public View {
public:
    PageSheet(float width, const std::vector<PageLine>& lines) : width_(width), lines_(lines) {}

protected:
    void Build() override {
        for (const PageLine& line : lines_) {
            const bool title = line.kind == PageLine::Kind::kTitle;
            if (title || line.kind == PageLine::Kind::kHeading) EndCard();
            if (!title && !card_) BeginCard();
            Print(line);
        }
        EndCard();
    }

private:
    void BeginCard() {
        // Made before its lines so that it lies below them; EndCard gives it its size and place.
        card_ = Image({}, "PLATE_ROW");
        top_ = y_;
        y_ -= kEdge;
    }

    void EndCard() {
        if (!card_) return;
        y_ -= kEdge - kGap;
        card_->SetSize(static_cast<int>(width_), static_cast<int>(top_ - y_));
        card_->object->SetLocalPosition({0, (top_ + y_) / 2});
        card_ = {};
        y_ -= 2 * kGap;
    }

    void Print(const PageLine& line) {
        constexpr Color kGreen = Color::Hex(0x14573D);
        constexpr Style::Type kText{26, Style::kInk, "regular", Pivot::kTopLeft},
            kTitle{38, kGreen, "title", Pivot::kTopLeft}, kHeading{30, kGreen, "title", Pivot::kTopLeft},
            kNumber{26, kGreen, "bold", Pivot::kTopLeft};
        constexpr float kMark = 40;
        const bool item = line.kind == PageLine::Kind::kItem;
        const float left = kEdge - width_ / 2 + (item ? kMark : 0);
        if (item && line.number)
            Text({left - kMark, y_}, static_cast<int>(kMark), std::to_string(line.number), kNumber);
        if (item && !line.number) Image({left - kMark + 11, y_ - 17}, "COIN", {20, 20});
        Label* text = Text({left, y_}, static_cast<int>(width_ / 2 - kEdge - left), {},
                           line.kind == PageLine::Kind::kTitle     ? kTitle
                           : line.kind == PageLine::Kind::kHeading ? kHeading
                                                                   : kText);
        text->SetFlow(Label::Flow::kWrap);
        text->SetMarks(false);
        text->SetText(line.text);
        text->SetHeight(static_cast<int>(text->PrintedSize().y));
        y_ -= text->PrintedSize().y + kGap;
    }

    const float width_;
    // Not a copy: the caller's list must live until the sheet is built.
    const std::vector<PageLine>& lines_;
    float y_ = 0, top_ = 0;
    Ref<Sprite> card_;
};

}  // namespace

void WebView::Build() {
    object->Add<Panel>();
    Image({}, "PLATE", size_ + Vec2{2 * edge_, 2 * edge_});  // the plate's round corners lie outside the view
    window_ = ListAt({}, size_ - Vec2{2 * edge_, 2 * edge_});
}

// Prints the lines in a column that is easy to read, however wide the screen is.
void WebView::Print(const std::vector<PageLine>& lines) {
    if (page_) page_->Destroy();
    page_ = Object::Make("page", window_->Content());
    page_->Add<PageSheet>(std::min(size_.x - 2 * edge_, kColumn), lines);
    window_->ResetPosition();
}

void WebView::Load(const std::string& address) {
    if (!Device::IsWebAddress(address)) return;
    // A new page replaces those ahead of the current one: with A, B, C and B shown, loading D
    // leaves A, B, D. Without the check, the first load would add an empty address, as shown_ is 0
    // then.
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
    // Otherwise a late answer for an earlier page could replace the one wanted now.
    loading_.Stop();
    loading_ = Start(Show(Http::Get(Address())));
}

Routine WebView::Show(Http request) {
    co_await request.Finished();
    Print(request.Failed() ? std::vector{PageLine{.text = TextOf(LTEXTUIIDX::M_CAN_NOT_JOIN_SERVER)}}
                           : ReadableLines(request.Body()));
    if (onLoad) onLoad();
}
