/*
 * Checks how settings and launch options are stored, read back and refused. Config writes through
 * to a settings file in Files::data, and Restart drops what is held in memory, so a value read
 * afterwards must come from the disk. Some tests go round Config, writing to the store, replacing
 * the file or using a second process, to see what it makes of data it didn't write. Launch files
 * fill LaunchSettings and, through it, the server, platform and device values. As these are all
 * static, tests that move Files::data set it back at their end.
 */
#include <sys/wait.h>

#include "core/state/global_infos.h"
#include "core/store/config.h"
#include "core/store/launch_settings.h"
#include "core_fixture.h"
#include "engine/device/device.h"

namespace {

using Settings = FreshDevice;

TEST_F(Settings, EachHasItsDefault) {
    // Besides real settings the list has indexes out of range, INTTYPE_MAX and -1, and a text
    // setting read as a number. They give 0 instead of failing.
    const std::map<int, int> numbers{
        {CONFIGIDX::OPTION_MESSAGE, 1}, {CONFIGIDX::BONE_COLOR, 1},  {CONFIGIDX::FACEBOOKLOGIN_BEFORE, 0},
        {CONFIGIDX::OPTION_PUSH, 1},    {CONFIGIDX::FULL_SCREEN, 0}, {CONFIGIDX::SNAIL_LASTBET_CHECK, 1},
        {CONFIGIDX::JOKBO_INFO_OBJ, 0}, {CONFIGIDX::INTTYPE_MAX, 0}, {-1, 0},
        {CONFIGIDX::LOGIN_ID, 0}};
    for (const auto& [index, value] : numbers) EXPECT_EQ(Config::getInt(index), value) << index;
    // The same holds for texts: C_MAX and the number setting LANGUAGE give an empty text.
    const std::map<int, std::string> texts{{CONFIGIDX::MACROCHAT_02, "Senang berkenalan dengan Kamu"},
                                           {CONFIGIDX::MACROCHAT_01 + 5, ""},
                                           {CONFIGIDX::MACROCHAT_ENG_04, "Wow!"},
                                           {CONFIGIDX::LAST_TRANSACTIONID, "0"},
                                           {CONFIGIDX::LANGUAGE, ""},
                                           {CONFIGIDX::C_MAX, ""}};
    for (const auto& [index, value] : texts) EXPECT_EQ(Config::getString(index), value) << index;
}

TEST_F(Settings, KeepAnyValueAfterARestart) {
    // The default is 1, so reading 0 later proves that the value was stored.
    Config::setInt(CONFIGIDX::LANGUAGE, 0);
    Config::setInt(CONFIGIDX::LOGINFAILED, -7);
    // INTTYPE_MAX marks the end of the numbers, so this write must leave nothing behind; it reads
    // as 0 below.
    Config::setInt(CONFIGIDX::INTTYPE_MAX, 3);
    Config::setString(CONFIGIDX::MACROCHAT_01, "");
    // Quotes, a line break, a backslash and letters outside ASCII must all survive the way into
    // the JSON file and back.
    Config::setString(CONFIGIDX::GUIDE_URL, "\"x\"\n\\ é 한");
    Restart();
    EXPECT_EQ(Config::getInt(CONFIGIDX::LANGUAGE), 0);
    EXPECT_EQ(Config::getInt(CONFIGIDX::LOGINFAILED), -7);
    EXPECT_EQ(Config::getInt(CONFIGIDX::INTTYPE_MAX), 0);
    EXPECT_EQ(Config::getString(CONFIGIDX::MACROCHAT_01), "");
    EXPECT_EQ(Config::getString(CONFIGIDX::GUIDE_URL), "\"x\"\n\\ é 한");
}

TEST_F(Settings, TamperedValuesReadAsTheDefault) {
    // A number is stored with a check text and the key it used. Changing any one of the three,
    // here also with a negative key, must make the whole value invalid.
    const std::pair<const char*, DeviceStore::Value> changes[] = {
        {"LANGUAGE", 2}, {"LANGUAGE_encryption_check", "0"}, {"LANGUAGE_used_key", 5}, {"LANGUAGE_used_key", -1}};
    for (const auto& [key, value] : changes) {
        // Writing anew repairs what the round before broke. It stores 0 because the default is 1,
        // so the two can be told apart.
        Config::setInt(CONFIGIDX::LANGUAGE, 0);
        ASSERT_EQ(Config::getInt(CONFIGIDX::LANGUAGE), 0);
        // Goes past Config, so the check that belongs to the value isn't renewed.
        DeviceStore::Set({{key, value}});
        EXPECT_EQ(Config::getInt(CONFIGIDX::LANGUAGE), 1) << key;
    }
    Config::setString(CONFIGIDX::LOGIN_ID, "ann");
    DeviceStore::SetString("LOGIN_ID", "bob");
    EXPECT_EQ(Config::getString(CONFIGIDX::LOGIN_ID), "");
}

TEST_F(Settings, ThePasswordIsReadableOnlyOnItsDevice) {
    Config::setString(CONFIGIDX::LOGIN_PASS, "open sesame");
    Restart();
    EXPECT_EQ(Config::getString(CONFIGIDX::LOGIN_PASS), "open sesame");
    // The stored form, kept so that it can be tried again after the key is gone.
    const auto hidden = DeviceStore::GetString("LOGIN_PASS");
    EXPECT_EQ(Files::Read(Files::data / "settings.json")->find("open sesame"), std::string::npos);
    EXPECT_EQ(std::filesystem::status(Files::data / "device.key").permissions(),
              std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);

    // Two characters cut off, two added, the bare text and nothing at all: Reveal answers each
    // with an empty optional, not with wrong text.
    for (auto damaged : {hidden.substr(2), hidden + "00", std::string("open sesame"), std::string()})
        EXPECT_FALSE(DeviceKey::Reveal(damaged)) << damaged;
    // Without the key file the old form can't be turned back, even after a restart. The setting
    // then reads as empty and doesn't raise an error.
    std::filesystem::remove(Files::data / "device.key");
    Restart();
    EXPECT_FALSE(DeviceKey::Reveal(hidden));
    EXPECT_EQ(Config::getString(CONFIGIDX::LOGIN_PASS), "");
}

TEST_F(Settings, ADamagedStoreStartsAnew) {
    // Broken JSON, with a list where a number belongs. The start must fall back to defaults, and
    // the next write must produce a file that can be read again.
    Files::Replace(Files::data / "settings.json", R"({"LANGUAGE": [1], "broken)");
    Restart();
    EXPECT_EQ(Config::getInt(CONFIGIDX::LANGUAGE), 1);
    Config::setInt(CONFIGIDX::LANGUAGE, 0);
    Restart();
    EXPECT_EQ(Config::getInt(CONFIGIDX::LANGUAGE), 0);
}

TEST_F(Settings, UnchangedNumberIsNotWrittenAgain) {
    Config::setInt(CONFIGIDX::LANGUAGE, 0);
    // With the file deleted, any write shows up as a new file. Storing the same 0 must not bring
    // it back, while a changed value must.
    ASSERT_TRUE(std::filesystem::remove(Files::data / "settings.json"));
    Config::setInt(CONFIGIDX::LANGUAGE, 0);
    EXPECT_FALSE(std::filesystem::exists(Files::data / "settings.json"));
    Config::setInt(CONFIGIDX::LANGUAGE, 1);
    EXPECT_TRUE(std::filesystem::exists(Files::data / "settings.json"));
}

// The parent loaded the settings before the children wrote theirs, so its own write must merge
// with the file. If it wrote out its whole memory, VIBRATE would be lost and LANGUAGE would return
// from 1 to 0.
TEST_F(Settings, TwoClientsKeepWhatEachOfThemStores) {
    Config::setInt(CONFIGIDX::LANGUAGE, 0);
    const auto other = [](int setting, int value) {
        // The child starts with a copy of the parent's memory, like a second client that has read
        // the same file. Waiting for it fixes the order of the writes.
        if (const pid_t child = fork()) return void(waitpid(child, nullptr, 0));
        Config::setInt(setting, value);
        // Leaves without the exit handlers and buffers inherited from the test program, which
        // would otherwise run or be written twice.
        _exit(0);
    };
    other(CONFIGIDX::VIBRATE, 0);
    other(CONFIGIDX::LANGUAGE, 1);
    Config::setInt(CONFIGIDX::SOUND_BGM, 0);
    Restart();
    for (const int setting : {CONFIGIDX::VIBRATE, CONFIGIDX::SOUND_BGM}) EXPECT_EQ(Config::getInt(setting), 0);
    EXPECT_EQ(Config::getInt(CONFIGIDX::LANGUAGE), 1);
}

// Builds the smallest launch file that is accepted. The text in more goes in before the closing
// brace, so it must begin with a comma or be empty; page lets a test pass a bad address.
std::string Launch(const std::string& more, const std::string& page = "https://play.test/baseinfo.html?debug=") {
    return R"({"configUrl": ")" + page + R"(", "cipherKey": ")" + std::string(64, 'a') + R"(", "cipherIv": ")" +
           std::string(32, '0') + R"(", "partnerId": 12)" + more + "}";
}

TEST_F(Settings, LaunchFileSetsServerAndDevice) {
    Files::Replace(Files::data / "far.json", Launch(R"(, "platform": "android", "deviceModel": "X1")"));
    std::vector<std::string> arguments{"--data", Files::data / "own", "script", "--settings", Files::data / "far.json"};
    // Start moves Files::data to the folder after --data, so the old path is kept to be set back
    // at the end.
    const auto device = Files::data;
    LaunchSettings::Start(arguments);
    // Start takes out the options it knows together with their values and leaves the rest for the
    // caller.
    EXPECT_EQ(arguments, std::vector<std::string>{"script"});
    EXPECT_EQ(Files::data, device / "own");
    // The partner number, 12, is appended to the page's address.
    EXPECT_EQ(cGlobalInfos::GetWebServerSetURL(), "https://play.test/baseinfo.html?debug=12");
    EXPECT_EQ(cGlobalInfos::GetPartnerID(), "12");
    EXPECT_EQ(cGlobalInfos::GetPlatformString(), "ANDROID");
    // Two hexadecimal digits make one byte: 64 times 'a' become 32 bytes of 0xAA.
    EXPECT_EQ(LaunchSettings::cipherKey, std::string(32, '\xAA'));
    EXPECT_EQ(Device::model, "X1");

    const auto id = Device::uniqueId;
    EXPECT_EQ(id.size(), 32u);
    Restart();
    LaunchSettings::Apply(Launch(R"(, "platform": "desktop")"));
    // The id must outlast both a restart and another launch file, or the device would count as a
    // new one.
    EXPECT_EQ(Device::uniqueId, id);

    // The settings file's language is used until the player chooses one.
    for (const auto& [language, number] : {std::pair{"english", 0}, {"indonesian", 1}}) {
        LaunchSettings::Apply(Launch(fmt::format(R"(, "language": "{}")", language)));
        EXPECT_EQ(Config::getInt(CONFIGIDX::LANGUAGE), number);
    }
    // The last file asked for indonesian, 1, so reading 0 shows that the stored choice wins.
    Config::setInt(CONFIGIDX::LANGUAGE, 0);
    EXPECT_EQ(Config::getInt(CONFIGIDX::LANGUAGE), 0);
    Files::data = device;
}

TEST_F(Settings, LaunchFileRestsOnItsBases) {
    const auto load = [](const std::string& file) { LaunchSettings::Load(Files::data / file); };
    Files::Replace(Files::data / "first.json", Launch(R"(, "frames": true, "keys": "yes", "record": true)"));
    // A base is looked up from the folder of the file that names it, hence the "../" in a file
    // inside more.
    Files::Replace(Files::data / "more/second.json", R"({"base": "../first.json", "record": false, "replay": "a"})");
    Files::Replace(Files::data / "third.json", R"({"base": "more/second.json", "replay": "b"})");
    load("third.json");
    // The nearer file wins: third's "b" hides second's "a", and second's false hides first's true.
    // What neither of them sets, such as frames, comes from first.
    EXPECT_EQ(LaunchSettings::all["replay"], "b");
    EXPECT_TRUE(LaunchSettings::IsOn("frames"));
    EXPECT_TRUE(LaunchSettings::IsOn("keys"));
    EXPECT_FALSE(LaunchSettings::IsOn("record"));

    // Now first rests on second and second on first, so following the bases would never end.
    Files::Replace(Files::data / "first.json", Launch(R"(, "base": "more/second.json")"));
    EXPECT_THROW(load("third.json"), std::runtime_error) << "a circle must be refused";
    // The settings are static and would show up in the next test.
    LaunchSettings::all = {};
}

TEST_F(Settings, AppRunsWithoutWritableStorage) {
    const auto device = Files::data;
    Files::Replace(device / "far.json", Launch(""));
    // A plain file stands where the data folder should be, so no folder can be made there.
    Files::Replace(device / "file", "in the way");
    std::vector<std::string> arguments{"--data", device / "file", "--settings", device / "far.json"};
    LaunchSettings::Start(arguments);
    // Reads the flag and clears it in one go, so that it doesn't carry over to later tests.
    EXPECT_TRUE(std::exchange(Files::onlyForThisRun, false));
    Config::setInt(CONFIGIDX::LANGUAGE, 0);
    Restart();
    // Storing still works for the length of the run, as Files::data now points to another place.
    EXPECT_EQ(Config::getInt(CONFIGIDX::LANGUAGE), 0);
    EXPECT_NE(Files::data, device / "file");
    Files::data = device;
}

TEST_F(Settings, LaunchFileErrorsAreExplained) {
    // Pairs a faulty launch file with words its error must contain, so that the user learns which
    // entry is wrong and, for the platform, which names are allowed.
    const std::map<std::string, std::string> wrong{
        {"[]", "not a JSON object"},
        {"{}", "configUrl"},
        {Launch("", "file:///etc/passwd"), "configUrl"},
        {R"({"configUrl": "http://a.test", "cipherKey": "abcd"})", "\"cipherKey\" must have 64 hexadecimal digits"},
        {Launch(R"(, "platform": "toaster")"), "android, desktop, ios, web"},
    };
    for (const auto& [json, expected] : wrong) {
        try {
            LaunchSettings::Apply(json);
            // Reached when Apply doesn't throw. Without this line an accepted faulty file would
            // pass unnoticed.
            ADD_FAILURE() << "accepted " << json;
        } catch (const std::exception& error) {
            EXPECT_NE(std::string(error.what()).find(expected), std::string::npos) << error.what();
        }
    }
    // The option stands last, without its value.
    std::vector<std::string> arguments{"--data", Files::data, "--settings"};
    EXPECT_THROW(LaunchSettings::Start(arguments), std::runtime_error);
    arguments = {"--data", Files::data, "--settings", Files::data / "none.json"};
    EXPECT_THROW(LaunchSettings::Start(arguments), std::runtime_error);
    Files::Replace(Files::data / "far.json", Launch(""));
    // The launch file is valid here, so the misspelt option alone can cause the error.
    arguments = {"--data", Files::data, "--settings", Files::data / "far.json", "--seting", "x"};
    EXPECT_THROW(LaunchSettings::Start(arguments), std::runtime_error) << "an unknown option must be refused";
}

}  // namespace
