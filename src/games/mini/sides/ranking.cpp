/*
 * Builds a fixed set of places once and afterwards changes only what they show. Both Build and
 * SetRank go through SetRankItem, which decides between a medal and a number, and between a player
 * and the text for a free place. Build must come before SetRank, because the labels and pictures
 * are created there.
 */
#include "games/mini/sides/ranking.h"

#include "core/text/global_functions.h"
#include "core/text/tables/app.h"
#include "ui/photo.h"

namespace {

constexpr int kHeight = 600, kRow = 66, kBest = 3;
constexpr Style::Type kNobody = Style::Left({18, Color::Hex(0xA9C4B4)});
constexpr Style::Type kNumber{24, Style::kIvory, "bold"}, kName = Style::Left({19, Style::kIvory}),
                                                          kMoney = Style::Left({19, Color{}, "bold"});

}  // namespace

void RankingPanel::Build() {
    BuildPlate(kHeight, "RANKING");
    for (int i = 0; i < kPlaces; ++i) {
        Place& place = Ranks[i];
        // The first place is centred at 300 - 52 - 33 = 215, just below the title, and the eighth
        // at 215 - 7 * 66 = -247.
        const auto in = In(Group({0, static_cast<float>(kHeight / 2 - kTitle - kRow / 2 - kRow * i)}, "place"));
        if (i % 2 == 0) Image({}, "WALL", {kWidth - 16, kRow - 4})->SetAlpha(0.2f);
        place.RankBG = Image({-124, 0}, "", {48, 48}, "Mini");
        place.RankNum = Text({-124, 0}, 40, {}, kNumber);
        place.Texture = Photo({-70, 0}, {50, 50});
        place.Name = Text({-36, 12}, 176, {}, kName);
        place.Money = Text({-36, -14}, 176, {}, kMoney);
        place.NoData = Text({-36, 0}, 176, LTEXTUIIDX::T_NOBODY_YET, kNobody);
        // A player without a nickname leaves the place free, but its number or medal already
        // shows.
        SetRankItem(place, {.nRANK = i + 1});
    }
}

void RankingPanel::SetRank(const List<st00_DS_RANK>& lRANKS) {
    // Entries beyond the last place are ignored, and a shorter list leaves the remaining places as
    // they are.
    for (size_t i = 0; i < std::min(lRANKS.size(), Ranks.size()); ++i) SetRankItem(Ranks[i], lRANKS[i]);
}

void RankingPanel::SetRankItem(Place& place, const st00_DS_RANK& player) {
    const bool medal = player.nRANK >= 1 && player.nRANK <= kBest;
    place.RankBG->SetSprite(medal ? "ranking_" + std::to_string(player.nRANK) : "");
    place.RankNum->SetText(medal ? "" : std::to_string(player.nRANK));
    // In a dice game a nickname is enough. In a race the amount must be above zero too.
    const bool taken = !player.szNICK.empty() && (kind_.Has(BetPosition::TAI) || player.stBETMONEY > 0);
    place.NoData->SetEnabled(!taken);
    place.Name->SetText(taken ? player.szNICK : "");
    place.Money->SetText(taken ? cGlobalFunctions::GetMoneyString(player.stBETMONEY) : "");
    place.Texture->object->SetActive(taken);
    if (!taken) return;
    // The photo is requested only for a new name or while no texture is there, so a repeated
    // ranking doesn't load it again.
    if (place.textureName != player.szPHOTO || !place.Texture->GetTexture())
        ShowPhoto(place.Texture.get(), place.textureName = player.szPHOTO);
}
