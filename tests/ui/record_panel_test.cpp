/*
 * Gives one record panel two records in turn and compares the cards, amounts, counts and hand
 * blocks it then shows. The fixture writes a hand's card slots into one string, so a single
 * comparison covers sprite, order, position and visibility. The second record keeps most fields of
 * the first and changes the game code.
 */
#include "ui/widgets/record_panel.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

#include "engine/scene/world.h"

namespace {

using testing::AllOf;
using testing::HasSubstr;
using testing::StartsWith;

struct RecordPanelTest : testing::Test {
    cUserJokbo* panel = Object::Make("record")->Add<cUserJokbo>();
    std::string Cards(int hand) const {
        std::string all;
        // The slots of the hands lie in one array, five to a hand: hand 1 is slots 5 to 9.
        for (int i = 5 * hand; i < 5 * hand + 5; ++i)
            if (const Sprite& card = *panel->m_sprBestJokboCard[i]; card.object->Active())
                all += card.SpriteName() + "@" + fmt::format("{} ", card.object->LocalPosition().x);
        return all;
    }
    void TearDown() override { World::Clear(); }
};

TEST_F(RecordPanelTest, TheBestHandsAreShown) {
    st00_GAMERECORD01 record;
    record.szGAMECODE = "38";
    // The empty field gives neither a card nor a gap: three cards stand 34 apart around 132, the
    // same centre as the five of hand 0.
    record.szBESTWINMONEYJOKBO = "1,14,,27";
    record.nBESTWINMONEY_L = 1'200;
    // Two values more than a hand has slots; the surplus is dropped.
    record.szBESTJOKBOMONTH = "1,2,3,4,5,6,7";
    record.nBESTJOKBOMONEY_H = 1;
    record.nTOTALGAMECOUNT = 40;
    record.nWINGAMECOUNT = 12;
    for (int i = 0; i < 99; ++i) record.lJOKBOCOUNTLIST.push_back(i + 100);
    panel->SetInfo(record);
    EXPECT_EQ(Cards(1), "1@98 14@132 27@166 ");
    EXPECT_EQ(Cards(0), "1@64 2@98 3@132 4@166 5@200 ");
    EXPECT_EQ(panel->m_lbBestMoney[1]->PlainText(), "12G");
    // 1'200 reads as 12G, so by the same scale one unit of the high part stands for 100'000'000.
    EXPECT_EQ(panel->m_lbBestMoney[0]->PlainText(), "1,000,000G");
    EXPECT_EQ(panel->m_lbBestHandCount.back()->Text(), "100");
    EXPECT_THAT(panel->m_lbGameStatus->Text(), AllOf(StartsWith("12 "), HasSubstr("/ 28 ")));
    EXPECT_FALSE(panel->m_objBestHand[2]->Active());

    record.szGAMECODE = "01";
    record.nBESTWINMONEY_L = 0;
    panel->SetInfo(record);
    EXPECT_TRUE(panel->m_objBestHand[2]->Active() && !panel->m_objBestHand[0]->Active());
    EXPECT_EQ(Cards(2), "");
    EXPECT_EQ(panel->m_lbBestMoney[2]->Text(), "-");
    EXPECT_EQ(panel->m_lbBestName[2]->Text(), TextOf(LTEXTUIIDX::M_NO_LIST_SAFE_INFOS));
}

}  // namespace
