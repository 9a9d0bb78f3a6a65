/*
 * Builds the button's picture and switches it between its plain look, a resting mark and a
 * maintenance mark. The field bCheck_ decides who may change the mark: while it is set, SetBtn and
 * ClearButton leave the mark alone, and only SetCheck replaces it. A payout is stored first and
 * shown when no result is on display.
 */
#include "games/mini/entry_button.h"

#include "core/text/global_functions.h"

namespace {

constexpr float kFace = 130, kSize = 0.8f;  // the pictures are made for a larger button
constexpr Color kGrey{0.5f, 0.5f, 0.5f};

}  // namespace

void EntryButton::Build() {
    object->Add<Panel>();
    Sprite* words = Image({0, -61}, "", {}, "Main");
    InEveryLanguage([=, this] {
        words->SetSprite(cGlobalFunctions::SetImageLanguage("BTN_" + name_ + "_TEXT"));
        words->MakePixelPerfect();
    });
    Object* face = Group({}, "face");
    face->SetLocalScale({kSize, kSize, 1});
    const auto in = In(face);
    mainButton = IconAt({}, "MINI_ENTRY", CALL(OnOpen), {kFace, kFace}, "Faces");
    SkeletonAni = FigureAt({}, {kFace, kFace}, name_ + "_FACE");
    SetAni("idle");
    sprRest = Image({0, -6}, "", {}, "Mini");
    sprCheck = Image({0, -6}, "", {}, "Mini");
    InEveryLanguage([this] {
        sprRest->SetSprite("MINI_REST" + GetMinigameLanguage());
        sprCheck->SetSprite("MINI_CHECK" + GetMinigameLanguage());
        for (const auto& mark : {sprRest, sprCheck}) mark->MakePixelPerfect();
    });
    const auto above = In(object);
    ResultMoney_new = Layer({0, -10}, 3)->object->Add<Payout>();
    ResultMoney_new->object->SetLocalScale({0.7f, 0.7f, 1});
    // Hides both marks, which were just built, so that the button starts with a plain face.
    Mark(nullptr);
}

// Shows one of the two marks and greys out the face below it. With nullptr the face has no mark and its own colours.
void EntryButton::Mark(const Ref<Sprite>& mark) {
    // A mark that is already up keeps blinking without a restart, so repeated calls do no harm.
    if (mark && mark->object->ActiveSelf()) return;
    blinking_.Kill();
    for (const auto& one : {sprRest, sprCheck}) one->object->SetActive(one == mark);
    SkeletonAni->SetTint(mark ? kGrey : Color{});
    if (!mark) return;
    mark->SetAlpha(1);
    blinking_ = Tween::Fade(mark.get(), 0.25f, 1).With(Ease::kLinear).Repeat(-1, true);
}

void EntryButton::SetAni(const char* name, const char* next) {
    SkeletonAni->SetAlpha(1);
    SkeletonAni->ClearTracks();
    SkeletonAni->SetAnimation(0, name, false);
    SkeletonAni->AddAnimation(0, next, true);
}

void EntryButton::SetBtn() {
    if (!bCheck_) Mark(nullptr);
    SetAni("idle");
}

void EntryButton::SetCheck(bool bCheck) {
    // Goes on only when the state changes. The new value is already stored here, so
    // ClearButton(false) below leaves the mark alone when maintenance begins, and the last line
    // sets it.
    if (std::exchange(bCheck_, bCheck) == bCheck) return;
    ClearButton(false);
    SetTime(-1);
    Mark(bCheck ? sprCheck : nullptr);
}

void EntryButton::ClearButton(bool bZero) {
    ResultMoney_new->Clear();
    resultmoney = 0;
    SetAni("idle");
    if (bCheck_) return;
    Mark(bZero ? sprRest : nullptr);
    if (bZero) SetTime(-1);
}

void EntryButton::SetResultMoney(int64_t amount) {
    resultmoney = amount;
    // While a result is on display the amount just waits in resultmoney. A subclass that overrides
    // ShowsResult has to call StartResultMoneyAni itself afterwards.
    if (!ShowsResult()) StartResultMoneyAni();
}

void EntryButton::StartResultMoneyAni() {
    if (resultmoney != 0) ResultMoney_new->Show(resultmoney, payoutStays_);
}
