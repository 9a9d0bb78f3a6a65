/*
 * Shows parts of the mini games on one plate, without a server or a signed-in player. Build
 * creates the parts and keeps references to those that OnStart then sets in motion, so Build has
 * to run first. The picture is taken 1.2 seconds after the view is added, while the parts are
 * under way.
 */
#include "engine/device/window.h"
#include "engine/scene/world.h"
#include "games/mini/dice/betting_view.h"
#include "games/mini/dice/dice.h"
#include "games/mini/dice/open_btn.h"
#include "games/mini/dice/ring_lights.h"
#include "games/mini/sides/chat.h"
#include "games/mini/sides/last_results.h"
#include "tools/looks/looks.h"

namespace {

// Parts of the mini games by themselves, outside their windows.
struct MiniParts : View {
    void Build() override {
        object->Add<Panel>();
        Image({}, "PLATE_DARK", {1280, 700});
        for (const MiniKind* kind : {&kDiceKind, &kSnailKind}) {
            const bool dice = kind == &kDiceKind;
            auto* results = Group({dice ? -456.f : -130.f, 0})->Add<LastResults>(*kind);
            std::vector<MiniResult> rounds;
            for (int i = 1; i <= 9; ++i) {
                // The third die is fixed at 3. Round 1 has 2 and 6, together 11, and round 6 has 1
                // and 1, together 5, so both sides occur. The snails' places rotate instead: 4, 5,
                // 3, then 5, 3, 4.
                const int a = 1 + i % 6, b = 1 + i * 5 % 6, total = a + b + 3;
                if (dice)
                    rounds.push_back({i, total > 10 ? BetPosition::XIU : BetPosition::TAI, total, {a, b, 3}});
                else
                    rounds.push_back({i, BetPosition::RED, 0, {3 + i % 3, 3 + (i + 1) % 3, 3 + (i + 2) % 3}});
            }
            results->SetDiceInfo(rounds);
            if (dice) results->AddDiceInfo();
            results->EnableWindow(true);
        }
        // Made before the lights, which take it as an argument and share its position.
        auto* roller = Group({200, 190})->Add<DiceRollerScript>();
        lights = Group({200, 190})->Add<DiceOuterRingBlinkScript>(roller);
        die = Group({480, 190})->Add<Dice>();
        view = Group({200, 0})->Add<TaixiuBettingView>();
        Group({176, -120})->Add<openBtn>(Call{})->SetGuideBallon();
        auto* chat = Group({480, -160})->Add<ChatPanel_TaiXiu>();
        chat->EnableChatPanel(true);
    }
    void OnStart() override {
        lights->testBlink();
        lights->testRotateDirectionalLight();
        die->Throw([](int) {}, 5);
        view->SetView(0, 500);
        view->SetView(1'500, 500);
        // Looked up below this object, because Build keeps no reference to the button.
        object->FirstBelow<openBtn>()->ActiveBtn(true);
    }
    Ref<DiceOuterRingBlinkScript> lights;
    Ref<Dice> die;
    Ref<TaixiuBettingView> view;
};

const Looks parts{
    {"mini_parts", [](Driver&) { Object::Make("parts", World::First<UIRoot>()->object)->Add<MiniParts>(); }, 1.2}};

}  // namespace
