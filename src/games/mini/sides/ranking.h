#pragma once
#include "games/mini/sides/side_panel.h"
#include "protocol/main/dice.h"

// Who won the most: eight places. An answer with fewer leaves the others as they were. Who has won nothing at the
// snails has no place there.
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
        std::string textureName;  // asked for already
    };
    void SetRankItem(Place& place, const st00_DS_RANK& player);
    std::array<Place, kPlaces> Ranks;
};
