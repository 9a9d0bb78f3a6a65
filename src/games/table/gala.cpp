/*
 * Builds the celebration once, hidden, and then shows it for one winner after another. `Build`
 * creates the rays, the confetti and the winner's group, and must run before `Open`, which fills
 * in the photo and name and starts the motion. `Close` stops the confetti and hides everything.
 */
#include "games/table/gala.h"

#include "ui/anim/ruvo.h"
#include "ui/photo.h"

void Gala::Build() {
    constexpr float kDark = 0.74f, kAbove = 400;
    const auto in = In(Layer({})->object);
    Image({}, "WALL", {4000, 3000})->SetColor(Color::Hex(0x06180F, kDark));
    sprRays = Image({0, 40}, "GALA_RAYS", {1180, 1180}, "Winner");
    sprRays->SetAlpha(0.75f);
    // Four suits on two sides give eight emitters, at x -330 and 330, above the middle.
    for (const char* suit : {"CONFETTI_S", "CONFETTI_H", "CONFETTI_D", "CONFETTI_C"})
        for (const float side : {-1.f, 1.f}) {
            auto* confetti = Group({side * 330, kAbove})->Add<Particles>();
            confetti->SetDepth(NextDepth());
            confetti->SetSprite("Winner", suit);
            confetti->count = 16;
            confetti->seconds = 3;
            confetti->spread = 340;
            confetti->gravity = 130;
            confetti->loop = true;
            confetti_.push_back(confetti);
        }
    BuildStar();
    object->SetActive(false);
}

void Gala::BuildStar() {
    constexpr Vec2 kPhoto{164, 164}, kFrame{192, 192};
    star_ = Group({});
    const auto in = In(star_.get());
    Image(places_.cup, "GALA_CUP", {}, "Winner");
    texStar = Photo(places_.photo, kPhoto);
    texStar->SetRadius(14);
    Image(places_.photo, "GALA_FRAME", kFrame, "Winner");
    lbStar = Text(places_.name, 560, {}, {44, Style::kIvory, "title"});
    lbStar->SetMarks(false);
    lbStar->SetEffect(Style::kInk, 2);
}

void Gala::Open(const Star& star) {
    constexpr float kRound = 40;  // seconds for one turn of the rays
    object->SetActive(true);
    // Without a name the photo and cup stay hidden, and only the rays and confetti show.
    star_->SetActive(!star.name.empty());
    lbStar->SetText(star.name);
    ShowPhoto(texStar.get(), star.photo, star.sex, star.mine);
    for (const auto& confetti : confetti_) confetti->Play();
    // Ends the turn of an earlier opening, so that two routines don't rotate the same sprite. The
    // new speed is 360 / 40 = 9 degrees a second.
    turning_.Stop();
    turning_ = Start(RuvoCoroutines::RotateZRoop(sprRays->object, 360 / kRound, true));
}

void Gala::Close() {
    for (const auto& confetti : confetti_) confetti->Stop();
    object->SetActive(false);
}
