/*
 * Shows single widgets and effects outside any table. Open adds a view to the UI root; the view
 * lays out its fixed parts in Build, and Effects starts its moving ones in OnStart. The other
 * set-ups make their own object or use the scene manager. Much of this is caught in motion, so a
 * changed duration also changes the picture.
 */
#include "app/social/rewards/reward_popup.h"
#include "core/state/scene_manager.h"
#include "engine/scene/world.h"
#include "tools/looks/looks.h"
#include "ui/anim/action_emoticon.h"
#include "ui/anim/ruvo.h"
#include "ui/anim/skeleton_util.h"
#include "ui/widgets/image_number.h"
#include "ui/widgets/number.h"
#include "ui/widgets/record_panel.h"

namespace {

using enum NUMBER_TYPE;
using enum UNIT_TYPE;

// Number widgets: some are aligned to a line, some roll to a new amount.
struct Numbers : View {
    void Build() override {
        object->Add<Panel>();
        Image({}, "PLATE_DARK", {1240, 680});
        // One row for each shift, at 290, 220 and 150. After the loop y is 80, and the rows below
        // are placed from there, down to 80 - 290 = -210.
        float y = 290;
        for (const SHIFTDIRECTION shift : {SHIFTDIRECTION::LEFT, SHIFTDIRECTION::CENTER, SHIFTDIRECTION::RIGHT}) {
            // The first element gives the list its type, and the bare braces after it are
            // converted to that pair.
            for (const auto& [x, value] : {std::pair(-420.f, 12'345), {0.f, -1'500}, {420.f, 1'234'567}}) {
                Image({x, y}, "WALL", {2, 56})->SetColor(Style::kFaint);
                Make({x, y}, ONLY_K, DEFALUT, shift)->SetNumber(value, true);
            }
            y -= 70;
        }
        Make({-420, y}, USE_ALL)->SetNumber(250, true);
        Make({0, y}, USE_ALL)->SetNumber(1'234'500, true);
        Make({420, y}, ONLY_K, NO_DICISION)->SetNumber(1'234'567, true);
        for (const auto& [x, type] : {std::pair(-420.f, ROLLING_TYPE::DEFAULT), {0.f, ROLLING_TYPE::SLOT_DtU}}) {
            ImageNumber* number = Make({x, y - 70}, ONLY_K);
            number->SetRollType(type);
            number->SetNumber(987'654, false);
            // Type and amount are set before the roll starts. The two types get different times, 2
            // and 0.3.
            number->RollNumber(type == ROLLING_TYPE::DEFAULT ? 2 : 0.3f, 0);
        }
        Make({420, y - 70}, NOT_USE)->SetNumber(0, true);
        Count({-420, y - 160}, 800);
        Count({0, y - 160}, -123'456);
        Count({420, y - 160}, 12'345'678);
        // The left number moves up from a line; the other one has its sign above it.
        Image({-420, y - 290}, "WALL", {200, 2})->SetColor(Style::kFaint);
        Amount({-420, y - 290}, 800, true)->MoveNumberUp(60, 1.2f, 0, {});
        Amount({0, y - 290}, 800, true)->SetWinLosePos("NUM_WIN_+", 0, 40, 0);
    }
    ImageNumber* Make(Vec2 at, UNIT_TYPE unit, NUMBER_TYPE type = DEFALUT,
                      SHIFTDIRECTION shift = SHIFTDIRECTION::CENTER) {
        auto* number = Group(at)->Add<ImageNumber>(DigitArt{.depth = NextDepth()});
        number->InitImageNumber(true, unit, type);
        number->SetShift(shift);
        return number;
    }
    Number* Amount(Vec2 at, int64_t amount, bool shown) {
        // This depth is taken and not used, so one stays free beneath the digits, which take the
        // next.
        NextDepth();
        auto* number = Group(at)->Add<Number>(DigitArt{.depth = NextDepth()});
        number->NumSet(amount, shown);
        return number;
    }
    void Count(Vec2 at, int64_t amount) {
        // The amount goes in with `shown` false, and NumStart below begins the count once the
        // plate behind the number is set up.
        Number* number = Amount(at, amount, false);
        number->sprBg->SetAtlas("Common");
        number->sprBg->SetSprite("PLATE");
        number->sprBg->SetHeight(64);
        number->NumStart(2, 0);
    }
};

// Effects while they run. A faint coin shows where each began.
struct Effects : View {
    void Build() override {
        object->Add<Panel>();
        Image({}, "PLATE_DARK", {1240, 680});
    }
    void OnStart() override {
        const auto coin = [this](const char* effect) {
            // Five coins to a row, with whole-number division for the row. For the seventh, shown_
            // is 6: x is -480 + 240 = -240 and y is 240 - 230 = 10.
            const Vec2 at{-480 + 240.f * (shown_ % 5), 240 - 230.f * (shown_ / 5)};
            ++shown_;
            Text(at + Vec2{0, -90}, 220, effect, Style::kLight);
            Image(at, "COIN_BIG")->SetAlpha(0.2f);
            return Image(at, "COIN_BIG");
        };
        const auto up = [](Widget* of) { return of->object->LocalPosition() + Vec3{60, 40}; };
        Sprite* one = coin("AlphaChange");
        Start(RuvoCoroutines::AlphaChange(one, false, 1));
        one = coin("SpriteFillAmount");
        // Empties the coin first, so that there is something to fill.
        one->SetFill(Sprite::Fill::kRadial, 0);
        Start(RuvoCoroutines::SpriteFillAmount(one, true, 1, false));
        one = coin("ObjMove");
        Start(RuvoCoroutines::ObjMove(one, 1, one->object->LocalPosition(), up(one)));
        one = coin("ObjMoveNormal");
        Start(RuvoCoroutines::ObjMoveNormal(one, 1, one->object->LocalPosition(), up(one)));
        Start(RuvoCoroutines::ScaleChange(coin("ScaleChange"), true, 1, 2, 1));
        Start(RuvoCoroutines::ScaleYChangePingPongLoop(coin("ScaleY…PingPongLoop"), 0.3f, 0.7f, 1, false, true, 1));
        Start(RuvoCoroutines::RotateZChange(coin("RotateZChange"), true, 0, 180, 1));
        Start(RuvoCoroutines::ColorRGBChangeLoop(coin("ColorRGBChangeLoop"), 255, 80, 255, 80, 255, 255, true, true,
                                                 true, 1, 1, true, 1));
        one = coin("AniSprite");
        // The coin's name means nothing in the other atlas, so it is cleared before the change.
        // AniSprite then finds its pictures by their prefix.
        one->SetSprite("");
        one->SetAtlas("Emoticons");
        Start(RuvoCoroutines::AniSprite(one, "EMOTICON_5_", 0.1f, 1, 6));
        // The points are fixed and not taken from the coin. This is the tenth coin, so shown_ is 9
        // and it stands at {480, 10}, where the move begins. A coin added before this one would
        // break the match.
        Start(RuvoCoroutines::PingPongMove(coin("PingPongMove"), {480, 10}, {480, 90}, 0.7f, 0.7f, 3));
        Start(PANEL_Reward::ImgScaler(coin("ImgScaler"), 1, 2, 1));
        one = coin("DepthSkeleton");
        // The hidden coin only lends its place and its depth to the figure. The figure gets its
        // animation first and is then switched off, so DepthSkeleton receives it inactive, one
        // depth above the coin.
        one->object->SetActive(false);
        Figure* face = FigureAt(one->object->LocalPosition(), {100, 100}, "SKELETON_EMOTICON_13");
        face->SetAnimation(0, "animation", true);
        face->object->SetActive(false);
        object->Add<SkeletonDepth>()->DepthSkeleton(face, one->Depth() + 1, 1.5f, 0.75f);
    }
    int shown_ = 0;
};

// Turns a view into a set-up: Open<Numbers> is a plain function that takes the driver. No time has
// to pass here, so the driver has no name.
template <class Screen>
void Open(Driver&) {
    ADD(Screen, World::Find("UI Root"));
}

// Three presents, thrown half a second apart.
void Presents(Driver& driver) {
    auto* presents = Object::Make("presents")->Add<AcEmoCol>();
    for (int i = 0; i < 3; ++i) {
        // The heights are 0.5, 0 and -0.5, so the presents fly level in three rows. When the loop
        // ends they have been under way for 1.5, 1 and 0.5 seconds.
        presents->PlayActionEmoticon({-1, 0.5f - 0.5f * i}, {1, 0.5f - 0.5f * i}, i, -1);
        driver.Run(0.5);
    }
}

void Record(Driver&) {
    struct Screen : cUserJokbo {
        void Build() override {
            object->Add<Panel>();
            Image({}, "PLATE_DARK", {760, 300});
            // The override hides the base's Build, so it is called by hand, after the plate that
            // lies behind the record.
            cUserJokbo::Build();
        }
    };
    st00_GAMERECORD01 record;
    record.szBESTWINMONEYJOKBO = "1,10,11,12,13";
    record.nBESTWINMONEY_L = 1'234'500;
    record.nTOTALGAMECOUNT = 40;
    record.nWINGAMECOUNT = 12;
    // Ten counts that fall from 900 to 0, for numbers of three, two and one digits and the zero.
    for (int count : {900, 412, 230, 77, 31, 12, 5, 2, 1, 0}) record.lJOKBOCOUNTLIST.push_back(count);
    ADD(Screen, World::Find("UI Root"))->SetInfo(record);
}

// The picture that covers a change of scene.
void Covered(Driver&) {
    auto& loader = *cSceneManager::Instance();
    // Runs only the fade from 0 to 1, without a change of scene behind it.
    loader.Start(loader.Fade(0, 1, 0.3f));
}

const Looks widgets{{"numbers", Open<Numbers>, 0.6},
                    {"effects", Open<Effects>, 0.5},
                    {"presents", Presents, 0},
                    {"record", Record},
                    {"loading_picture", Covered, 0.5, true}};

}  // namespace
