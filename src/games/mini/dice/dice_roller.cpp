/*
 * Draws the dice as textured squares and runs the plate they lie on. DiceRollerScript owns the
 * Tumble simulation and steps it from one of two places: OnFrame while idle, with regular knocks,
 * or the Throw routine once a result is known. DicePicture reads the same dice through a span,
 * projects them with OnScreen and fills the mesh from back to front. A throw ends with onRollEnd,
 * which carries the round number set by the caller.
 */
#include "games/mini/dice/dice_roller.h"

#include <algorithm>

#include "engine/motion/tween.h"

namespace {

// The length of a die's edge in layout units. The dice are seen from above at an angle, which shrinks heights and
// depths.
constexpr float kEdge = 50, kHeight = 0.57f, kDepth = 0.82f;
// Height and depth swap places here, which makes the vector perpendicular to the screen's vertical
// axis in OnScreen: 0.82 * 0.57 - 0.57 * 0.82 = 0. Its length is almost 1.
const Vec3 kViewer{0, kDepth, kHeight}, kLight{-0.42f, 0.78f, 0.46f};
constexpr float kTurnFast = 0.9f, kTurnOut = 1.6f;  // seconds that the plate turns at full speed, and then slows down

// A die has an edge of 1 in its own space. One unit up moves a point 41 up on screen, and one unit
// along y * kHeight in `at` is 28.5.
Vec2 OnScreen(const Vec3& at) { return {at.x * kEdge, (at.y * kHeight - at.z * kDepth) * kEdge}; }

std::array<Vec2, 4> CornersOf(const SpriteInfo& sprite) {
    const float w = 1.f / sprite.texture->width, h = 1.f / sprite.texture->height;
    const float left = sprite.x * w, right = (sprite.x + sprite.width) * w;
    const float top = sprite.y * h, bottom = (sprite.y + sprite.height) * h;
    return {{{left, top}, {right, top}, {right, bottom}, {left, bottom}}};
}

void AddSquare(Mesh& mesh, const char* name, const std::array<Vec3, 4>& corners, const Color& color) {
    const SpriteInfo* sprite = Resources::FindAtlas("Mini")->Find(name);
    if (!sprite || !sprite->texture) return;
    mesh.SetTexture(sprite->texture.get());
    const auto from = CornersOf(*sprite);
    std::array<Mesh::Corner, 4> quad;
    for (int i = 0; i < 4; ++i) quad[i] = {OnScreen(corners[i]), from[i]};
    mesh.AddQuad(quad, Mesh::Bytes(color));
}

}  // namespace

void DicePicture::Draw(Mesh& mesh) {
    std::vector<const Tumble::Die*> ordered;
    for (const auto& die : dice) ordered.push_back(&die);
    // Later squares cover earlier ones, so the die nearest to the viewer must come last.
    std::ranges::sort(ordered, {}, [](const auto* die) { return Dot(die->at, kViewer); });
    for (const auto* die : ordered) {
        // The middle of a die lying flat is at 0.5, so `high` is then 0. At y = 2.5 it is 2: the
        // shadow's half width grows to 1.15 and its alpha falls to 0.8 / 3, about 0.27.
        const float high = std::max(0.f, die->at.y - 0.5f), half = 0.85f + high * 0.15f;
        const auto [x, y, z] = die->at;
        AddSquare(
            mesh, "dice_shadow",
            {{{x - half, 0, z - half}, {x + half, 0, z - half}, {x + half, 0, z + half}, {x - half, 0, z + half}}},
            {1, 1, 1, 0.8f / (1 + high)});
    }
    // The edges of a tilted die are not smoothed. Two larger, fainter copies of it let them fade out.
    for (const auto* die : ordered)
        for (const auto& [size, alpha] : {std::pair{1.03f, 0.25f}, {1.015f, 0.4f}, {1.f, 1.f}})
            DrawDie(mesh, *die, size, alpha);
}

void DicePicture::DrawDie(Mesh& mesh, const Tumble::Die& die, float size, float alpha) {
    static constexpr const char* kFaces[] = {"", "die_1", "die_2", "die_3", "die_4", "die_5", "die_6"};
    const Turn turn = die.turn * die.paint;
    for (int number = 1; number <= 6; ++number) {
        const Vec3 side = Tumble::SideOf(number), normal = turn(side);
        // Sides turned away are skipped. The remaining sides of a cube don't cover each other, so
        // they need no sorting.
        if (Dot(normal, kViewer) <= 0) continue;
        // Shifting the coordinates gives an axis at right angles to the side: (0, 1, 0) becomes
        // (1, 0, 0). With v, it spans the square.
        const Vec3 u = turn({side.y, side.z, side.x}) * (size / 2), v = Cross(normal, u);
        const Vec3 middle = die.at + normal * (size / 2);
        const float light = 0.7f + 0.3f * std::max(0.f, Dot(normal, kLight));
        AddSquare(mesh, kFaces[number], {{middle - u - v, middle + u - v, middle + u + v, middle - u + v}},
                  {light, light, light, alpha});
    }
}

void DiceRollerScript::Build() {
    panel_ = object->Add<Panel>();
    Object* leaning = Group({}, "plate");
    leaning->SetLocalScale({1, kDepth, 1});
    {
        const auto in = In(leaning);
        Image({0, -10}, "dice_rim", {252, 252}, "Mini");
        plate_ = Group({}, "turning");
        const auto on = In(plate_.get());
        Image({}, "dice_plate", {244, 244}, "Mini");
        chins_ = Image({}, "dice_fins", {244, 244}, "Mini");
    }
    picture_ = Group({}, "dice")->Add<DicePicture>();
    picture_->SetDepth(NextDepth());
    // The span refers to the dice inside tumble_, so the picture sees each step and only needs
    // Redraw().
    picture_->dice = tumble_.Dice();
}

void DiceRollerScript::PlayDiceIdle() {
    throwing_.Stop();
    bIdle = true;
    speed_ = kNormalSpeed;
    Tween::Fade(chins_.get(), 1, 0.3f);
}

void DiceRollerScript::PlayThrowDice(const std::array<int, 3>& dice) {
    throwing_.Stop();
    throwing_ = Start(Throw(dice));
}

Routine DiceRollerScript::Throw(std::array<int, 3> dice) {
    // Keeps OnFrame from knocking and stepping the dice while this routine does it.
    bIdle = false;
    Tween::Fade(chins_.get(), 0, 0.2f);
    speed_ = 12 * kNormalSpeed;
    co_await Seconds(kTurnFast);
    Tween::Number(this, speed_, 0, kTurnOut, [this](double speed) { speed_ = static_cast<float>(speed); });
    onSound("DiceThrow");
    int landed = 0;
    for (tumble_.Throw(dice); !tumble_.AtRest(); co_await NextFrame()) {
        tumble_.Run(Clock::Step());
        // Dice that land in the same frame share one sound.
        const int before = std::exchange(landed, tumble_.Landed());
        if (before < landed) onSound("DiceLand");
    }
    picture_->Redraw();
    onRollEnd(rollingGameNum);
}

// The plate only turns while it can be seen.
void DiceRollerScript::OnFrame() {
    if (!panel_->Shown()) return;
    plate_->SetLocalAngles({0, 0, plate_->LocalAngles().z + speed_ * Clock::Step()});
    if (bIdle) {
        // Scaled with the plate's speed: a knock comes about every 0.45 s normally, and every
        // 0.225 s after Hurry().
        nextKnock_ -= Clock::Step() * speed_ / kNormalSpeed;
        if (nextKnock_ < 0) {
            nextKnock_ = 0.45f;
            tumble_.Knock();
        }
        tumble_.Run(Clock::Step());
    }
    picture_->Redraw();
}
