/*
 * Shows how full the savings bank is and plays an effect while it is full. Show takes each new
 * record, sets the amount, the bar and the button, and restarts the animations. With a full bank
 * the piggy's frames start at once, and a second later a star flies along the bar:
 * FirstAniSaveMoney spins it, SecAniSaveMoney moves it, and EndAniSaveMoney fades it out on
 * arrival.
 */
#include "app/lobby/piggy_bank.h"

#include "core/text/global_functions.h"
#include "core/text/tables/app.h"
#include "ui/anim/ruvo.h"

namespace {
constexpr float kSmallestFill = 0.15f;
const Vec3 kEffectFrom{440, 44}, kEffectTo{585, 44};
const Vec2 kEffectPlane{-520, -78};  // places the star's path along the bar
}  // namespace

void PiggyBank::Build() {
    Image({0, 0}, "PLATE_DARK", {430, 108});
    m_sprPiggy = Image({-168, 0}, "PIGGY_1", {}, "Main");
    m_lbSaveTitle = Text({-112, 30}, 200, LTEXTUIIDX::T_SAVEMONEY_TITLE, Style::Left({20, Style::kIvory}));
    m_lbSaveMoney = Text({-112, 0}, 170, "0", Style::Left(Style::kMoney));
    m_sprSaveMoney = Image({60, 0}, "COIN", {28, 28});
    m_sprSaveProgress = BarAt({-14, -34}, {196, 18}, "BAR_FILL_GOLD");
    {
        const auto in = In(Group(kEffectPlane));
        m_sprSaveEff = Image(kEffectFrom, "STAR", {34, 34});
    }
    m_sprSaveEff->object->SetActive(false);
    OnSaveMoney = ButtonAt({152, 0}, LTEXTUIIDX::T_BUY, [this] { onBuy(); }, {104, 72});
}

void PiggyBank::Show(const R_00_REF_MYFEEINFO01& record) {
    const int64_t now = cGlobalFunctions::Get_INT64(record.nCURMONEY_H, record.nCURMONEY_L);
    const int64_t most = cGlobalFunctions::Get_INT64(record.nMAXMONEY_H, record.nMAXMONEY_L);
    m_lbSaveMoney->SetText(cGlobalFunctions::GetMoneyString(now, m_lbSaveMoney.get()));
    const Vec3 label = m_lbSaveMoney->object->LocalPosition();
    constexpr float kMargin = 5;  // space after the amount
    const float width = m_lbSaveMoney->PrintedSize().x + kMargin;
    // Puts the coin just behind the amount: its centre lies 5 + 3 units and half its own width
    // past the printed text.
    m_sprSaveMoney->object->SetLocalPosition({label.x + width + 3 + m_sprSaveMoney->Width() / 2, label.y + 2});

    const double fill = most > 0 ? static_cast<double>(now) / static_cast<double>(most) : 0;
    // Enlarges a small fill so that it can be seen: 5 of 100 gives 0.05 and is drawn as 0.15,
    // while 0 stays empty.
    m_sprSaveProgress->SetValue(fill > 0 && fill < kSmallestFill ? kSmallestFill : static_cast<float>(fill));
    // Drops a star still waiting from an earlier call, so that two are not scheduled.
    CancelLater(CALLED(FirstAniSaveMoney));
    moving_.Stop();
    m_sprPiggy->SetSprite("PIGGY_1");
    if (fill >= 1) {
        Later(1, CALL(FirstAniSaveMoney));
        moving_ = Start(SpriteSaveMoneyAni(1, 8, "PIGGY_", m_sprPiggy));
    }

    const int state = record.nBTN_RECEIVE;
    // A state above 2 leaves the button as it was.
    if (state > 2) return;
    OnSaveMoney->object->SetActive(state != 0);
    OnSaveMoney->SetUsable(state == 1);
}

Routine PiggyBank::SpriteSaveMoneyAni(int nextFrame, int maxFrame, std::string frameName, Ref<Sprite> sprite) {
    do {
        sprite->SetSprite(frameName + std::to_string(nextFrame));
        co_await Seconds(0.1);
        // Counts from 1 to maxFrame in a circle: with 8 frames, 7 leads to 8 and 8 to 1.
        nextFrame = nextFrame % maxFrame + 1;
    } while (m_sprSaveProgress->Value() >= 1);
}

void PiggyBank::FirstAniSaveMoney() {
    SecAniSaveMoney();
    spin_.Stop();
    spin_ = Start(RuvoCoroutines::RotateZRoop(m_sprSaveEff, 360, true));
}

void PiggyBank::SecAniSaveMoney() {
    m_sprSaveEff->object->SetActive(true);
    m_sprSaveEff->SetAlpha(1);
    Start(RuvoCoroutines::ObjMove(m_sprSaveEff, 0.5f, kEffectFrom, kEffectTo, CALL(EndAniSaveMoney)));
}

void PiggyBank::EndAniSaveMoney() { Start(RuvoCoroutines::AlphaChange(m_sprSaveEff, false, 0.5f)); }
