#pragma once
#include "wanted.h"

// A sign around (x, y), in a square field `size` wide. Throws Undrawn for a name that icons.cpp does not list.
void Glyph(Canvas& canvas, std::string_view name, double x, double y, double size, const Paint& paint);
// Draws the face of a button, in the state that the name ends in. `Sunk` returns how far this state moves the face
// down.
void ButtonFace(Canvas& canvas, const Wanted& wanted);
double Sunk(const Wanted& wanted);

// Adds a little noise, so that surfaces look like cloth and gradients show no bands.
void Grain(Canvas& canvas, int strength);
// Draws the four suits as if woven into the background.
void Weave(Canvas& canvas, double step, double alpha);
// A soft oval of light or, in a dark colour, of shadow.
void Glow(Canvas& canvas, double x, double y, double rx, double ry, Color light);
void Bevel(Canvas& canvas, double width, double top, double bottom, double strength = 1);
// A seam along the path.
void Stitches(Canvas& canvas, double length, Color thread);
// Polished brass with bright streaks, from `left` to `right`.
Paint Brass(double left, double right);
Color GameColor(int game);

// Adds the outline of a suit (S, H, D or C) to the path.
Canvas& Suit(Canvas& canvas, char suit, double x, double y, double size);

// Large words in gold, silver, ivory, red, green, blue or grey with an edge around them, or in ink without one.
void Lettering(Canvas& canvas, std::string_view text, double x, double y, double size, double room,
               std::string_view style);

enum class Metal { kGold, kSilver, kBronze };
// A coin. `turned` is 1 if it shows its front, and 0 if it shows its edge.
void Coin(Canvas& canvas, double x, double y, double radius, Metal metal = Metal::kGold, double turned = 1);
void Stack(Canvas& canvas, double x, double y, double radius, int count, Metal metal = Metal::kGold);
void Gem(Canvas& canvas, double x, double y, double size, Color color);
void Chip(Canvas& canvas, double x, double y, double radius, Color color);

// Small cards side by side around (x, y), from a text like "10S JS QH". Returns their total width.
double SmallHand(Canvas& canvas, const std::string& cards, double x, double y, double width, double step);
// Up to five cards in a hand, with `spread` degrees between them.
void Fan(Canvas& canvas, int count, double spread);
// A domino bone with halves a (above) and b; pips black, or coloured by their number.
void Bone(Canvas& canvas, double x, double y, double width, double height, int a, int b, bool colored,
          bool flat = false);
// A die turned by `turn` degrees. A turned die is drawn smaller.
void Die(Canvas& canvas, double x, double y, double size, int count, double turn, Color color);

// A flame that burns upwards from (x, y), or downwards with a negative height.
void Flame(Canvas& canvas, double x, double y, double height);

enum class Mood { kSmile, kAngry, kSad, kLoser, kPanic };
// A snail around the origin, about 200 × 140. `phase` 0 to 1 is one push forward.
void Snail(Canvas& canvas, Color shell, double phase, Mood mood);

// Each returns the painters of one theme.
Painters KitPainters();
Painters IconPainters();
Painters MoneyPainters();
Painters CardPainters();
Painters ScenePainters();
Painters RoomPainters();
Painters PeoplePainters();
Painters WinnerPainters();
Painters LetteringPainters();
Painters BonePainters();
Painters GamePainters();
Painters FigurePainters();
Painters PanelPainters();
Painters EmoticonPainters();
Painters EffectPainters();
Painters TablePainters();
Painters RewardPainters();
Painters MiniPainters();
Painters HoldemPainters();
