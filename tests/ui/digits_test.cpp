/*
 * Reads numbers back from the sprites or the label that show them, and compares them with the text
 * a person would see. Seen builds such a text from the digit sprites, and the tests use it for
 * layout, units, counting, rolling and fading. The last ones check labels and amounts in G and S,
 * where a G is a hundred S. Animated numbers are stepped with Frame, so they change in steps of a
 * quarter second.
 */
#include "anim_stage.h"
#include "core/text/global_functions.h"
#include "ui/widgets/image_number.h"
#include "ui/widgets/number.h"
#include "ui/widgets/string_extender.h"

namespace {

using enum NUMBER_TYPE;
using enum UNIT_TYPE;
using enum ROLLING_TYPE;

const DigitArt kArt{.WinImgName = "w", .LoseImgName = "l", .DisX = 10, .DisPoint = 6, .DisUnit = 12};

// Returns the name of the art (w or l), and then the number as a person reads it. With `places`, each part is followed
// by its position.
std::string Seen(const SpriteNumber& number, bool places = false) {
    // Sorted by x, so the order in which the sprites were made does not matter. Parts without art
    // or with an alpha of 0 are skipped, as a person would not see them.
    std::map<float, std::string> seen;
    for (const Sprite* part : number.object->AllBelow<Sprite>(false))
        if (!part->SpriteName().empty() && part->Alpha() > 0)
            seen[part->object->LocalPosition().x + number.DirectionTrans->LocalPosition().x] = part->SpriteName();
    std::string all;
    for (const auto& [at, name] : seen) {
        // The names start with the letter of their art. The leftmost part gives it for the whole
        // text, so w+ and w5 become w+5.
        if (all.empty()) all = name.substr(0, 1);
        all += name.substr(1) + (places ? Short(at) + " " : "");
    }
    return all;
}

class DigitsTest : public AnimStage {
protected:
    void TearDown() override {
        AnimStage::TearDown();
        Resources::Clear();  // forgets the missing sprites, because this art is in no atlas
    }
    template <class T = ImageNumber>
    T* Make() {
        return Object::Make("number")->Add<T>(kArt);
    }
    ImageNumber* Make(UNIT_TYPE unit, NUMBER_TYPE type = DEFALUT, ROLLING_TYPE roll = DEFAULT) {
        auto* number = Make();
        number->InitImageNumber(true, unit, type);
        number->SetRollType(roll);
        return number;
    }
};

TEST_F(DigitsTest, ANumberIsSpelledWithItsSignAndUnit) {
    // USE_ALL splits off the last two digits as S: 250 is 2G50S, and 1,234,500 has no S part
    // because that would be 0. ONLY_K adds a K from a million on without dividing. NO_DICISION
    // drops the commas and the K, and shows no more than the last 18 digits.
    const struct {
        UNIT_TYPE unit;
        int64_t value;
        const char* seen;
        NUMBER_TYPE type = DEFALUT;
    } cases[] = {
        {NOT_USE, 0, "w0"},
        {NOT_USE, 1'000'000, "w+1,000,000"},
        {NOT_USE, -1'500, "l-1,500"},
        {ONLY_K, 999'999, "w+999,999"},
        {ONLY_K, 1'000'000, "w+1,000,000K"},
        {USE_ALL, 0, "w0"},
        {USE_ALL, 42, "w+42S"},
        {USE_ALL, -250, "l-2G50S"},
        {USE_ALL, 1'234'500, "w+12,345G"},
        {ONLY_K, 1'234'567, "w+1234567", NO_DICISION},
        {NOT_USE, 1'234'567'890'123'456'789, "w+234567890123456789", NO_DICISION},
    };
    for (const auto& one : cases) {
        auto* number = Make(one.unit, one.type);
        number->SetNumber(one.value, true);
        EXPECT_EQ(Seen(*number), one.seen) << one.value;
    }
}

TEST_F(DigitsTest, NumberCanBeAlignedLeftRightOrCentred) {
    auto* number = Make(ONLY_K);
    const auto laidOut = [&](SHIFTDIRECTION shift, int64_t value) {
        number->SetShift(shift);
        number->SetNumber(value, true);
        return Seen(*number, true);
    };
    // A digit lies 10 after the one before, and a comma takes 6 on each side: 2 is at 10, the
    // comma at 16 and 3 at 22. RIGHT puts the last digit at 0, which moves everything left by 42,
    // and CENTER moves it by half of that, 21.
    EXPECT_EQ(laidOut(SHIFTDIRECTION::LEFT, 12'345), "w+-10 10 210 ,16 322 432 542 ");
    EXPECT_EQ(laidOut(SHIFTDIRECTION::RIGHT, 12'345), "w+-52 1-42 2-32 ,-26 3-20 4-10 50 ");
    EXPECT_EQ(laidOut(SHIFTDIRECTION::CENTER, 12'345), "w+-31 1-21 2-11 ,-5 31 411 521 ");
    EXPECT_EQ(number->GetLeftEnd(), -31);
    EXPECT_EQ(number->GetRightEnd(), 31);
    // The digits are centred together with the unit.
    EXPECT_TRUE(laidOut(SHIFTDIRECTION::CENTER, 1'000'000).ends_with(" 026 K38 "));
}

TEST_F(DigitsTest, ACountAndARollEndOnTheNewNumber) {
    const struct {
        int64_t from, to;
        float time;
    } cases[] = {{0, 345, 1}, {987, 12, 0.5f}, {120, -45, 2}, {-5, -1'234'567, 3}, {7, 0, 0}};
    for (const ROLLING_TYPE type : {DEFAULT, SLOT_UtD, SLOT_DtU})
        for (const auto& one : cases) {
            auto *number = Make(NOT_USE, DEFALUT, type), *still = Make(NOT_USE);
            number->SetNumber(one.from, true);
            number->SetNumber(one.to, false);
            number->RollNumber(one.time, 0.5f);
            Frame();
            EXPECT_EQ(number->nowData, one.from) << "the number must not change before the delay is over";
            // Rolling digits take turns, so a roll lasts longer than its time. Eight times that,
            // at four frames a second, is enough for the seven digits of -1,234,567.
            for (int i = 0; i < 4 * 8 * one.time; ++i) {
                Frame();
                EXPECT_TRUE(one.from >= 0 || Seen(*number).starts_with("l-")) << "a loss must not look like a win";
            }
            Frames(2);
            // A number set at once serves as the pattern, so the final picture must not depend on
            // how it was reached.
            still->SetNumber(one.to, true);
            EXPECT_EQ(Seen(*number), Seen(*still)) << one.from << " to " << one.to;
            EXPECT_EQ(number->nowData, one.to);
        }
}

TEST_F(DigitsTest, DigitsTurnOneAfterTheOther) {
    auto* number = Make(NOT_USE, DEFALUT, SLOT_DtU);
    number->SetNumber(42, false);
    number->RollNumber(1, 0);
    std::string seen;
    for (int i = 0; i < 8; ++i) {
        Frame();
        seen += std::to_string(number->nowData) + " ";
    }
    // The last digit turns first, once around and on to its place: 12 steps in four frames show 3,
    // 6, 9 and 2. The tens then take 14 steps, 3.5 a frame, which show as 3, 7, 0 and 4 in front
    // of the 2.
    EXPECT_EQ(seen, "3 6 9 2 32 72 2 42 ");
    number->SetNumber(77, false);
    number->RollNumber(1, 0);
    Frame();
    number->ClearNumber();
    Frames(9);
    EXPECT_EQ(Seen(*number), "w0") << "a cleared number must not roll on";
}

TEST_F(DigitsTest, EachNumberFadesByItself) {
    auto *one = Make(NOT_USE), *two = Make(NOT_USE);
    for (auto* number : {one, two}) {
        number->SetNumber(5, true);
        number->AlphaChange(0, 1, 0);
    }
    Frame();
    // Setting the alpha ends the fade that is running on this number; the other one goes on to 0.
    one->SetAlpha(1);
    Frames(4);
    EXPECT_EQ(Seen(*one), "w+5");
    EXPECT_EQ(Seen(*two), "");
}

TEST_F(DigitsTest, AmountsFromAMillionAreShownInThousands) {
    auto* number = Make<Number>();
    number->NumSet(-1'234'567, true);
    // From a million on, the amount is divided by 1,000 and loses its remainder. szMoney holds the
    // digits from last to first and without the sign, so -1,234 becomes "432,1".
    EXPECT_EQ(number->_nGold, -1'234);
    EXPECT_EQ(number->szMoney, "432,1");
    EXPECT_EQ(Seen(*number), "l-1,234k");
    // Centres the digits again for a shorter number.
    number->NumSet(7, true);
    EXPECT_EQ(Seen(*number, true), "w+-12.5 70 ");
    number->NumSetNotComma(12'345, true);
    EXPECT_EQ(Seen(*number), "w+12345");
    number->Clear();
    EXPECT_EQ(Seen(*number), "");
    for (const auto& [amount, text] : std::map<int64_t, std::string>{{0, "0"}, {1'234, "432,1"}, {-56, "65"}})
        EXPECT_EQ(Number::int_2_char(amount), text);
}

TEST_F(DigitsTest, AmountCountsFromThePreviousOne) {
    auto* number = Make<Number>();
    number->NumSet(2'000'000, false);
    number->NumSet(3'000'000, false);
    EXPECT_EQ(Seen(*number), "");
    number->NumStartAdd(1, 0.25f, false);
    // The delay ends in the first frame, which also takes the first step. Two steps of a quarter
    // lead halfway from 2,000K to 3,000K.
    Frames(2);
    EXPECT_EQ(Seen(*number), "w+2,500K");
    Frames(3);
    EXPECT_EQ(Seen(*number), "w+3,000K");
    number->NumSet(-800, true);
    // NumStart counts from 0 and not from the previous amount: a quarter of the time shows a
    // quarter of -800.
    number->NumStart(1, 0);
    Frame();
    EXPECT_EQ(Seen(*number), "l-200") << "a loss must not look like a win";
    number->LabelSet(0, 300);
    number->labelRolling(label, 1, 0);
    Frames(6);
    EXPECT_EQ(label->PlainText(), "3G");
}

TEST_F(DigitsTest, SingleDigitsCanFadeAndAllCanBeColoured) {
    auto* number = Make<Number>();
    number->NumSet(45, true);
    // Digits are counted from the right, so place 0 is the 5 of 45.
    number->AlphaChange(0, 0, 0.1f, 0);
    Frames(2);
    EXPECT_EQ(Seen(*number), "w4") << "only the last digit and the sign have faded out";
    number->NumSetAdd(100);
    EXPECT_EQ(number->getGold(), 145);
    auto* plain = Make(NOT_USE);
    plain->SetNumber(-12, true);
    plain->SetColor({1, 0, 0});
    for (const Sprite* part : plain->object->AllBelow<Sprite>(false)) EXPECT_EQ(part->Tint(), Color(1, 0, 0));
    StringExtender::SetNumber(label, 1'234);
    EXPECT_EQ(label->Text(), "1,234");
}

TEST_F(DigitsTest, AnAmountRisesAndFades) {
    auto* number = Make<Number>();
    number->NumSet(5, true);
    // Starts invisible, so the 5 seen below must have been made visible by the move itself.
    number->SetAlpha(0);
    number->MoveNumber(30, {9, 9}, 0.5f, 0.5f, 0.25f, End());
    Frames(3);
    EXPECT_EQ(number->object->LocalPosition(), Vec3(0, 30));
    EXPECT_EQ(Seen(*number), "w+5");
    Frames(2);
    EXPECT_EQ(number->object->LocalPosition(), Vec3(9, 9));
    EXPECT_EQ(calls, 1);
    Frames(3);
    EXPECT_EQ(Seen(*number), "");
}

TEST_F(DigitsTest, AmountsAreReadAndWritten) {
    const std::map<std::string, int64_t> read{{"", 0},         {"12G", 1'200},        {"1,234,567", 1'234'567},
                                              {"1G 50S", 150}, {"1G 5S", 105},        {"3,450S", 3'450},
                                              {"ABC", 0},      {"-1,234G", -123'400}, {"+50S", 50}};
    for (const auto& [text, amount] : read) EXPECT_EQ(StringExtender::ToLongNumber(text), amount) << text;
    EXPECT_THROW(StringExtender::ToLongNumber("1.5"), std::invalid_argument);
    // Writing can lose detail: -123,456 drops its 56 S and would be read back as -123,400.
    const std::map<int64_t, std::string> written{{250, "+2G 50S"}, {50, "+50S"}, {0, "-0G"}, {-123'456, "-1,234G"}};
    for (const auto& [amount, text] : written) EXPECT_EQ(StringExtender::ToStringResultType(amount), text);
}

TEST_F(DigitsTest, ALabelCountsFromWhatItShows) {
    const auto money = [](int64_t amount) { return cGlobalFunctions::GetMoneyString(amount); };
    label->SetText(money(150));
    const auto time = TimeContainer::Get("count", 1);
    StringExtender::SetNumberTween(label, 950, time, money);
    // The label's text is read back as 150. The start and this frame each cover a quarter of the
    // way to 950, which makes 550.
    Frame();
    EXPECT_EQ(label->PlainText(), "5G 50S");
    // A new count replaces the one before.
    StringExtender::SetNumberTween(label, 0, 1);
    Frames(4);
    EXPECT_EQ(label->Text(), "0");
    label->SetText("1.5");
    StringExtender::SetNumberTween(label, 1'000, 1);
    EXPECT_EQ(label->Text(), "1,000") << "a label without a whole number changes at once";
    const auto cut = TimeContainer::Get("count", 1);
    StringExtender::SetNumberTween(label, 2'000'000, cut);
    TimeContainer::Clear("count");
    Frame();
    EXPECT_EQ(label->Text(), "2,000,000");
    label->object->SetActive(false);
    StringExtender::SetNumberTween(label, 3, 1);
    EXPECT_EQ(label->Text(), "3") << "a hidden label changes at once";
}

TEST_F(DigitsTest, LabelMovesAsideForLongNumbers) {
    const auto place = [&](SHIFTDIRECTION_01 shift, int64_t to) {
        label->SetText("0");
        label->object->SetLocalPosition({4, 4});
        StringExtender::SetNumberTween(label, to, 0.25, {}, shift);
        Frames(2);
        return label->object->LocalPosition();
    };
    // The shifts fit 10 for each character beyond six, commas included: 1,000,000 has nine and
    // moves by 30, and 100,000 has seven and moves by 10. The shift replaces the old position,
    // while CENTER leaves it alone.
    EXPECT_EQ(place(SHIFTDIRECTION::LEFT, 1'000'000), Vec3(30, 0));
    EXPECT_EQ(place(SHIFTDIRECTION::RIGHT, 100'000), Vec3(-10, 0));
    EXPECT_EQ(place(SHIFTDIRECTION::LEFT, 99'999), Vec3(0, 0));
    EXPECT_EQ(place(SHIFTDIRECTION::CENTER, 1'000'000), Vec3(4, 4));
}

}  // namespace
