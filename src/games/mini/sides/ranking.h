#pragma once
#include "games/mini/sides/side_panel.h"
#include "protocol/main/dice.h"

// The server's ranking: up to eight players, each with an amount of gold.
class RankingPanel : public SidePanel {
public:
    using SidePanel::SidePanel;
    void SetRank(const List<st00_DS_RANK>& lRANKS);
    void Build() override;

private:
    static constexpr int kPlaces = 8;
    struct Place {
        Ref<Sprite> RankBG;
        Ref<Label> RankNum, Name, Money, NoData;
        Ref<Picture> Texture;
        std::string textureName;  // the photo that was last asked for
    };
    void SetRankItem(Place& place, const st00_DS_RANK& player);
    std::array<Place, kPlaces> Ranks;
};
