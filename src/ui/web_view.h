#pragma once
#include "engine/device/http.h"
#include "ui/view.h"
#include "ui/web_page.h"

// A page of the web inside the app. There is no browser to embed here: it shows what the page says, and whoever drives
// it loads what a link leads to and makes the page's calls.
class WebView : public View {
public:
    // A page calls an operation of the app by name, with a text for it.
    std::function<void(const std::string& operation, const std::string& text)> onCall;
    std::function<void()> onLoad;

    // `edge`: how far its plate reaches beyond it, and the text stays inside.
    explicit WebView(Vec2 size, float edge = 48) : size_(size), edge_(edge) {}
    // Only http and https.
    void Load(const std::string& address);
    // -1 back, 1 forward among the pages that were loaded.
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
