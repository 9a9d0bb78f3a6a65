// The advertising network's stand-in: a card that counts down.
#include "core/text/language.h"
#include "engine/device/window.h"
#include "platform/device/stand_in.h"
#include "platform/social/rewarded_video.h"

namespace {

constexpr int kSeconds = 5;

// Load answers with `loaded` or `failed`. Show opens a card and starts Play, which counts down on
// it. The countdown and the player's tap both finish through the card's button and End, and seen_
// tells them apart.
class PracticeVideo : public RewardedVideo {
public:
    explicit PracticeVideo(Manner manner) : manner_(manner) {}

    void Load(const std::string&) override {
        Reply(manner_, {this, "Loaded", [this] {
                            loaded_ = manner_ != Manner::kRefuses;
                            loaded_ ? loaded() : failed();
                        }});
    }
    bool IsLoaded() const override { return loaded_; }
    void Show() override {
        // A loaded video can be shown once; after that, Load has to be called again.
        loaded_ = seen_ = false;
        card_ = PracticeCard::Show(ByLanguage({"Practice video", "Video latihan"}), {},
                                   {{ByLanguage({"Close", "Tutup"}), {this, "Leave", [this] { End(); }}}});
        Start(Play());
        shown();
    }

private:
    Routine Play() {
        // Shows 5, 4, 3, 2 and 1 for a second each, and stops early when the card is gone.
        for (int left = kSeconds; left > 0 && card_; --left) {
            card_->m_lbText->SetText(std::string(ByLanguage({"Your reward in ", "Hadiahmu datang dalam "})) +
                                     std::to_string(left));
            co_await Seconds(1);
        }
        if (!card_) co_return;
        // Set before the button is chosen, because End reads it to decide between `completed` and
        // `skipped`.
        seen_ = true;
        card_->OnChoice(0);
    }
    void End() {
        seen_ ? completed() : skipped();
        closed();
    }

    const Manner manner_;
    bool loaded_ = false, seen_ = false;
    Ref<PracticeCard> card_;
};

}  // namespace

RewardedVideo* RewardedVideo::Make(const std::string&) {
    const Manner manner = MannerOf("advertisements");
    if (manner == Manner::kAbsent) return nullptr;
    Object* holder = Object::Make("RewardedVideo");
    holder->KeepAcrossScenes();
    return holder->Add<PracticeVideo>(manner);
}
