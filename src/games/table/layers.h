#pragma once

// Depths of the table's panels, from the cloth up. Example: `In(Layer({}, TableLayer::kMarks)->object)`.
namespace TableLayer {
constexpr int kCloth = 0, kSeats = 5, kCards = 10, kPlayers = 15, kFlyingCards = 20, kMarks = 30, kEffects = 40,
              kHud = 50, kMoment = 56, kJackpot = 60, kActionEmoticons = 62, kChat = 100, kProfile = 150, kGuide = 300;
}
