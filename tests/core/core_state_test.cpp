/*
 * Checks the state shared by the whole program and the small helpers around it: player data, logs,
 * build values, network icons, JSON answers and conversions. Components do their first work in a
 * frame, so tests make an object, run World::Frame once and then look at the result. The log tests
 * read back the files written under Files::data. Since cGlobalInfos and Device are static, a value
 * set in one place is seen by all the others until it is set again.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include "core/state/build_flavour.h"
#include "core/state/global_infos.h"
#include "core/state/small_tools.h"
#include "core/state/system_info.h"
#include "core/store/config.h"
#include "core/store/logs.h"
#include "core/web/palun_json.h"
#include "core_fixture.h"
#include "engine/device/device.h"

namespace {

using State = FreshDevice;

TEST_F(State, SigningOutForgetsThePlayer) {
    // The argument decides about the login flag alone: false keeps it, true clears it. Id,
    // password and player info go either way, while the gift count stays set.
    for (bool all : {false, true}) {
        cGlobalInfos::SetLogin(true);
        cGlobalInfos::SetLoginID("ann");
        cGlobalInfos::SetLoginPassword("secret");
        cGlobalInfos::SetMainMyInfo({.szNICK = "Ann"});
        cGlobalInfos::SetGiftCount({});
        cGlobalInfos::ClearInfos(all);
        EXPECT_EQ(cGlobalInfos::IsLogin(), !all);
        EXPECT_EQ(cGlobalInfos::GetLoginID() + cGlobalInfos::GetLoginPassword(), "");
        EXPECT_FALSE(cGlobalInfos::GetMainMyInfo());
        EXPECT_TRUE(cGlobalInfos::GetGiftCount());
    }
}

TEST_F(State, TheChatLogKeepsTheLastFifty) {
    cGlobalInfos::ChatLogClear();
    // One entry more than fits: "0" is pushed out, which leaves "1" to "50".
    for (int i = 0; i < 51; ++i) cGlobalInfos::ChatLogAdd(std::to_string(i));
    EXPECT_EQ(cGlobalInfos::listChatLog.size(), 50u);
    EXPECT_EQ(cGlobalInfos::listChatLog.front(), "1");
    EXPECT_EQ(cGlobalInfos::listChatLog.back(), "50");
}

TEST_F(State, BuildSetsTheGameCodeAndClearsTheDesktopLogin) {
    Config::setString(CONFIGIDX::LOGIN_ID, "ann");
    Device::platform = PlatformKind::kAndroid;
    Object::Make("phone")->Add<PalunBranch::BuildApplier>();
    World::Frame(0.02);
    // A phone keeps the stored login id; the same component on a desktop empties it below.
    EXPECT_EQ(Config::getString(CONFIGIDX::LOGIN_ID), "ann");
    EXPECT_EQ(cGlobalInfos::GetGameCode(), "41");

    Device::platform = PlatformKind::kDesktop;
    Object::Make("desktop")->Add<PalunBranch::BuildApplier>();
    World::Frame(0.02);
    EXPECT_EQ(Config::getString(CONFIGIDX::LOGIN_ID), "");

    const PalunBranch::PluginInfoItem plugin{.package = "test.two"};
    const auto client = [](const char* name) {
        // Doubled braces are how fmt writes a single one; the lone pair takes the name.
        return fmt::format(R"({{"client_info": {{"android_client_info": {{"package_name": "{}"}}}}}})", name);
    };
    // "test.two" is found within "a.test.two", so the package needn't be the full name. The result
    // counts from zero, so 1 is the second client.
    EXPECT_EQ(plugin.FindMyBundle("{\"client\": [" + client("a.test.one") + "," + client("a.test.two") + "]}"), 1);
    // A client without a package name and an empty text are both errors, not a "not found" answer.
    EXPECT_THROW(plugin.FindMyBundle("{\"client\": [{}]}"), std::logic_error);
    EXPECT_THROW(plugin.FindMyBundle(""), std::logic_error);
    const PalunBranch::SceneCollection scenes{.mainBundle = {"Main"}, .gameBundles = {"Game41", "Game37"}};
    EXPECT_THAT(scenes.OptionBundles(), testing::ElementsAre("Main", "Game41", "Game37"));
}

TEST_F(State, ATableLogGoesIntoAFileOfItsOwn) {
    cGlobalInfos::SetGameCode("36");
    // The id becomes part of a file name, so its slash must be replaced: the pattern below expects
    // ".._ann", which keeps the file in the data folder.
    cGlobalInfos::SetLoginID("../ann");
    auto* log = Object::Make("log")->Add<Log>();
    // Held by Ref because the second log is removed in its first frame; Ref then tests as false,
    // where a bare pointer would dangle.
    const Ref<Log> second = Object::Make("second log")->Add<Log>();
    World::Frame(0.02);
    ASSERT_EQ(Log::Instance, log);
    EXPECT_FALSE(second);
    log->AddLog(Log::kSend, "hello");
    // 5 isn't a known kind, so the line is written without a label.
    log->AddLog(5, "plain");
    log->SaveLog();
    // Lines that were saved are not written again: the pattern below allows "hello" and "plain"
    // once each.
    log->SaveLog();
    cGlobalInfos::SetLoginID("");

    std::vector<std::filesystem::path> files;
    for (const auto& file : std::filesystem::directory_iterator(Files::data)) files.push_back(file);
    ASSERT_EQ(files.size(), 1u);
    const std::string time = "[0-9]{4}(-[0-9]{2}){5}";
    EXPECT_THAT(files[0].filename().string(), testing::MatchesRegex("gCode36_" + time + "_.._annLog\\.txt"));
    EXPECT_THAT(*Files::Read(files[0]), testing::MatchesRegex(time + "\t\t\tsend\t\thello\n" + time + "\tplain\n"));

    // With the folder gone the save must throw and still keep the line, so that the next try
    // writes it, to the same file name as before.
    std::filesystem::remove_all(Files::data);
    log->AddLog(Log::kCalc, "kept");
    EXPECT_THROW(log->SaveLog(), std::runtime_error);
    std::filesystem::create_directories(Files::data);
    log->SaveLog();
    EXPECT_NE(Files::Read(files[0])->find("kept"), std::string::npos);
}

TEST_F(State, GeneralLogIsWrittenOnlyIfItsLoggerExists) {
    // There is no logger object yet, so the text is dropped and no file is made.
    QZLogger::Log("lost");
    EXPECT_FALSE(std::filesystem::exists(Files::data / "logFiles.txt"));
    Object::Make("logger")->Add<QZLogger>();
    QZLogger::Log("kept");
    EXPECT_TRUE(Files::Read(Files::data / "logFiles.txt")->ends_with("]kept\n"));
}

TEST_F(State, DevelopersReadLinesOnTheScreen) {
    Object::Make("lines")->Add<DebugLogMgr>();
    World::Frame(0.02);
    TextList& lines = *DebugLogMgr::GetInstance()->m_textlistMsg;
    for (int i = 0; i < 60; ++i) lines.Add("line " + std::to_string(i));
    EXPECT_EQ(lines.Lines().front(), "====== Log Start =====");
    const auto* label = lines.object->Get<Label>();
    EXPECT_TRUE(label->PlainText().ends_with("line 59"));
    lines.Turn(1);
    EXPECT_TRUE(label->PlainText().ends_with("line 56"));
}

TEST_F(State, TheNetworkIconsFollowTheDevice) {
    auto* info = Object::Make("info")->Add<cSystemInfo>();
    World::Frame(0.02);
    // The icons stay hidden after the first frame, until the device has something to report.
    EXPECT_FALSE(info->object->ActiveSelf());
    // The parts are network, Wi-Fi level and mobile level. 7 shows the icon for 3, and 3G uses the
    // third part. "WIFI/1" lacks a part and "x" is no number, so these two change nothing and show
    // the icons of the row before: the order of the rows matters. Empty parts, as in the last row,
    // are skipped.
    const std::tuple<const char*, const char*, const char*> cases[] = {{"WIFI/7/0", "ICON_WIFI", "ICON_WIFI_3"},
                                                                       {"3G/0/2", "ICON_3G", "ICON_NETWORK_2"},
                                                                       {"WIFI/1", "ICON_3G", "ICON_NETWORK_2"},
                                                                       {"LTE/x/1", "ICON_3G", "ICON_NETWORK_2"},
                                                                       {"/NONE//0/0", "ICON_NONE", "ICON_NONETWORK"}};
    for (const auto& [told, network, signal] : cases) {
        info->SetSystemInfo(told);
        EXPECT_EQ(info->m_sprNetwork->SpriteName(), network) << told;
        EXPECT_EQ(info->m_sprSignal->SpriteName(), signal) << told;
    }
}

TEST_F(State, JsonAnswersAreReadAsTexts) {
    // Values come in the order of the text, not sorted by key, and numbers keep their spelling.
    EXPECT_EQ(PalunJson::ParseJson(R"({"b": 0, "a": "x", "c": true, "d": 1.5})"),
              (std::vector<std::string>{"0", "x", "true", "1.5"}));
    const auto answer = JsonText::Read(R"({"gamelist": [{"jsonrtn0": 41}, 7, {"jsonrtn0": "36"}], "jsonrtn0": -120})");
    ASSERT_TRUE(answer);
    EXPECT_EQ((*answer)["jsonrtn0"], "-120");
    EXPECT_EQ((*answer)["jsonrtn1"], "");
    // The bare 7 in the list isn't an object and is left out, so "36" moves to index 1.
    ASSERT_EQ(answer->List("gamelist").size(), 2u);
    EXPECT_EQ(answer->List("gamelist")[1]["jsonrtn0"], "36");
    EXPECT_TRUE(answer->List("jsonrtn0").empty());
    // The last text opens 100000 lists. It has to be refused without a recursion deep enough to
    // exhaust the stack.
    for (const std::string& bad : {std::string("[1]"), std::string(), std::string("{\"a\": "), std::string("Y"),
                                   "{\"a\":" + std::string(100000, '[')})
        EXPECT_FALSE(JsonText::Read(bad));
}

TEST_F(State, TaggedItemsAreReadFromAText) {
    using Items = LogicHelper::Items;
    // Items with other tags are skipped, and just the first colon ends the tag, so "1:2" stays
    // whole. An empty item takes no place among the found ones but leaves an empty entry at the
    // end; if there is no filled item at all, there is no result.
    const std::pair<const char*, std::optional<Items>> cases[] = {{"#a:one#b:skip#a:two", Items{"one", "two"}},
                                                                  {"#a:#a:x", Items{"x", std::nullopt}},
                                                                  {"xx#a:1:2", Items{"1:2"}},
                                                                  {"#a:", std::nullopt},
                                                                  {"nothing", std::nullopt}};
    for (const auto& [text, items] : cases) EXPECT_EQ(LogicHelper::GetItemsFormStringData('a', text), items) << text;
    // The second argument is the number of final digits set to zero. A float can't hold 16,777,219
    // exactly, being above 2^24, so the result must come from whole numbers.
    EXPECT_EQ(IntUtil::Floor(16'777'219, 1), 16'777'210);
    // Ten to the power of 30 doesn't fit an int, so the digit count must be limited before any
    // multiplying.
    EXPECT_EQ(IntUtil::Floor(5, 30), 0);
}

TEST_F(State, PositionsAndColoursConvertToNumbers) {
    Object& thing = *Object::Make("thing");
    LogicHelper::SetXtoLocalPosition(thing, 1);
    // Set out of order on purpose: each call must leave the other two axes alone.
    LogicHelper::SetZtoLocalPosition(thing, 3);
    LogicHelper::SetYtoLocalPosition(thing, 2);
    EXPECT_EQ(thing.LocalPosition(), Vec3(1, 2, 3));

    const auto floats = LogicHelper::ConvertToFloatArray(1, 2, 3, 4);
    EXPECT_EQ(LogicHelper::CopyToFloatArray(floats, 2), (LogicHelper::Floats{1, 2}));
    // Asking for five of four numbers gives an empty result, not a shorter one.
    EXPECT_TRUE(LogicHelper::CopyToFloatArray(floats, 5).empty());
    LogicHelper::Floats copy(3);
    LogicHelper::CopyToFloatArray(floats, copy, 4);
    EXPECT_EQ(copy, LogicHelper::Floats(3)) << "a fourth number doesn't fit, so nothing is copied";
    LogicHelper::CopyToFloatArray(floats, copy, 3);
    // A span of fixed length doesn't check the vector it is made from, so copy must hold exactly
    // three numbers here, and parts four below.
    EXPECT_EQ(LogicHelper::ConvertToVector3(std::span<const float, 3>(copy)), Vec3(1, 2, 3));
    EXPECT_EQ(LogicHelper::ConvertToFloatArray(Vec3(1, 2, 3)), copy);
    const Color color{0.1f, 0.2f, 0.3f, 0.4f};
    const auto parts = LogicHelper::ConvertToFloatArray(color);
    EXPECT_EQ(LogicHelper::ConvertToColor(std::span<const float, 4>(parts)), color);
    // Index 3 holds the fourth number, so the order is kept as given.
    EXPECT_EQ(LogicHelper::ConvertToQuaternion(std::span<const float, 4>(parts))[3], 0.4f);
}

}  // namespace
