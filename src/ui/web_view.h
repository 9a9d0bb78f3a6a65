#pragma once
#include "engine/device/http.h"
#include "ui/view.h"
#include "ui/web_page.h"

// Shows the text of a web page inside the app, because there is no browser to embed here. Links and scripts don't work.
class WebView : public View {
public:
    // Runs an operation that a page's script asks for by name, with a text for it. Here only tests call this.
    std::function<void(const std::string& operation, const std::string& text)> onCall;
    std::function<void()> onLoad;

    // The plate reaches `edge` units beyond the view on each side, and the text stays at least as far inside the view.
    explicit WebView(Vec2 size, float edge = 48) : size_(size), edge_(edge) {}
    // Loads a page. Addresses other than http and https are ignored.
    void Load(const std::string& address);
    // Moves among the pages that were loaded: -1 is back, 1 is forward.
    void Move(int pages);
    bool CanMove(int pages) const { return shown_ + pages >= 0 && shown_ + pages < static_cast<int>(pages_.size()); }
    std::string Address() const { return pages_.empty() ? "" : pages_[shown_]; }

    void Build() override;

private:
    void Fetch();
    Routine Show(Http request);
    void Print(const std::vector<PageLine>& lines);

    const Vec2 size_;
    const float edge_;
    std::vector<std::string> pages_;
    int shown_ = 0;
    Running loading_;
    Ref<ScrollView> window_;
    Ref<Object> page_;
};
