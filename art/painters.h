#pragma once
#include "wanted.h"

// A sign in one colour around (x, y), `size` wide. Throws Undrawn for a name that icons.cpp does not list.
void Glyph(Canvas& canvas, std::string_view name, double x, double y, double size, const Paint& paint);
// The round or rectangular face of a button in the state that the name ends in, and how far its face is sunk.
void ButtonFace(Canvas& canvas, const Wanted& wanted);
double Sunk(const Wanted& wanted);

// Adds the outline of a suit (S, H, D or C) to the path.
Canvas& Suit(Canvas& canvas, char suit, double x, double y, double size);

enum class Metal { kGold, kSilver, kBronze };
// A coin seen from the front; `turned` from 1 down to 0 shows it on its way to its edge.
void Coin(Canvas& canvas, double x, double y, double radius, Metal metal = Metal::kGold, double turned = 1);
void Gem(Canvas& canvas, double x, double y, double size, Color color);
void Chip(Canvas& canvas, double x, double y, double radius, Color color);

// One table of painters for each theme.
Painters KitPainters();
Painters IconPainters();
Painters MoneyPainters();
Painters CardPainters();
Painters ScenePainters();
