// Saves pictures of the screens and windows, each in two languages, in the folder looks/ beside the program:
//   look [NAME OR PART OF IT]...
// Each is taken by a process of its own, so that none shows what another left behind.
//   look --beside FILE NAME NAME   takes these two and puts the English ones side by side in FILE
#include <fmt/format.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <map>
#include <system_error>
#include <thread>

#include "app/popup/common/common_popups.h"
#include "app/start.h"
#include "core/state/global_infos.h"
#include "core/store/config.h"
#include "core/text/tables/app.h"
#include "core/text/tables/card_table.h"
#include "core/text/tables/domino.h"
#include "core/text/tables/holdem.h"
#include "core/text/tables/rodave99.h"
#include "core/text/tables/tienlen_solo.h"
#include "core/text/tables/zivized.h"
#include "engine/device/window.h"
#include "engine/scene/world.h"
#include "games/table/room/room_link.h"
#include "net/link/sockets.h"
#include "net/record/packet_tracker.h"
#include "protocol/room/session.h"
#include "tools/looks/beside.h"
#include "tools/looks/looks.h"
#include "ui/view.h"

namespace {

struct Shot {
    const Look& look;
    std::string file;
    int language = 0;
    std::pair<int, int> shape{1280, 720};
};

constexpr int kMissed = 2;  // exit status if no picture was taken
constexpr int kNoArt = 3;   // exit status if the picture lacks a sprite

constexpr std::pair<int, int> kShapes[] = {{1024, 768}, {1280, 1024}, {2520, 1080}, {1920, 1200}, {900, 1200}};

void BuildStage() {
    struct Backdrop : View {
        void Build() override {
            object->Add<Panel>();
            Photo({}, {1600, 900}, "Textures/LOGIN");
        }
    };
    Object* root = Object::Make("UI Root");
    root->Add<UIRoot>();
    Object::Make("backdrop", root)->Add<Backdrop>();
    AddCommonPopups(root);
}

template <class... Index>
void Speak(int language) {
    Config::setInt(CONFIGIDX::LANGUAGE, language);
    (TextTable<Index>::Reset(language), ...);
}

// Answers the pings of a table without a server, so that it stays connected.
void AnswerPings() {
    if (SubGameSocket::isActive) return;
    ForRoom<R_PING>([]<class Ping>(const Ping&) {
        for (const auto& [game, table] : PacketTracker::tables) table.handle(static_cast<int>(Ping::id));
    });
}

// Opens a window of the picture's shape, because an off-screen window can't change its size. The old scene has to go
// before the old window closes.
void OpenStage(Driver& driver, const Shot& shot) {
    World::AddScene("Nothing", [] {});
    World::AddScene("Stage", BuildStage);
    World::Load("Nothing");
    driver.Frames(2);
    Window::Close();
    Window::Open({.width = shot.shape.first, .height = shot.shape.second, .offscreen = true});
    World::Load("Stage");
    driver.Frames(2);
}

// Returns the exit status.
int Take(const Shot& shot, const std::filesystem::path& folder) {
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    setenv("SDL_AUDIODRIVER", "dummy", 0);
    const auto phone = folder / fmt::format("{}.{}.data", shot.file, getpid());
    std::string program = "look", option = "--data", data = phone.string();
    char* arguments[] = {program.data(), option.data(), data.data()};
    StartApp(3, arguments);
    cGlobalInfos::SetURL(Practice().WebAddress("/baseinfo.html?debug="));
    World::afterRoutines.push_back(AnswerPings);
    // Waits for the server, because it may answer late on a busy machine.
    Driver driver({.hear = [] { OnThreadOf(Practice().context, [] {}); }, .patience = 30});
    driver.Run(2);  // the app opens its first scene by itself
    Speak<LTEXTUIIDX, GAMELTEXTUIIDX, DOMINOLTEXTUIIDX, LTEXTHOLDEMIDX, LTEXTTIENLENIDX, LTEXTTIENLENSOLOIDX,
          LTEXTRODAVE99IDX>(shot.language);
    OpenStage(driver, shot);
    int status = 0;
    try {
        shot.look.show(driver);
        driver.Run(shot.look.seconds);
        driver.Picture(folder / shot.file);
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}: {}\n", shot.file, error.what());
        status = kMissed;
    }
    for (const std::string& name : Resources::Missing()) {
        fmt::print(stderr, "{}: there is no sprite {}\n", shot.file, name);
        if (!status) status = kNoArt;
    }
    World::Clear();
    std::filesystem::remove_all(phone);
    return status;
}

// The pictures to take. A name stands for the picture called exactly so, or else for all whose names contain it.
std::vector<Shot> Wanted(const std::vector<std::string>& names) {
    const auto isWanted = [&](const Look& look) {
        return names.empty() || std::ranges::any_of(names, [&](const std::string& name) {
                   const bool exact = std::ranges::find(Looks::All(), name, &Look::name) != Looks::All().end();
                   return exact ? look.name == name : look.name.find(name) != look.name.npos;
               });
    };
    std::vector<Shot> shots;
    for (const Look& look : Looks::All()) {
        if (!isWanted(look)) continue;
        shots.push_back({look, look.name + "_en.png"});
        shots.push_back({look, look.name + "_id.png", 1});
        if (!look.inEveryShape) continue;
        for (const auto& [width, height] : kShapes)
            shots.push_back({look, fmt::format("{}_{}x{}.png", look.name, width, height), 0, {width, height}});
    }
    return shots;
}

// Takes the pictures and returns how many failed. After an error, but not after a crash, a picture is tried once more
// when the others are done.
int TakeAll(const std::vector<Shot>& shots, const std::filesystem::path& folder, bool again = true) {
    std::map<pid_t, Shot> atWork;
    std::vector<Shot> missed;
    int failed = 0;
    const auto await = [&] {
        int status = 0;
        const auto done = atWork.extract(wait(&status));
        if (status == 0) return;
        if (again && WIFEXITED(status) && WEXITSTATUS(status) == kMissed) return missed.push_back(done.mapped());
        fmt::print(stderr, "{} failed\n", done.mapped().file);
        ++failed;
    };
    for (const Shot& shot : shots) {
        if (atWork.size() >= std::max(1u, std::thread::hardware_concurrency())) await();
        const pid_t child = fork();
        if (child < 0) throw std::system_error(errno, std::generic_category(), "fork");
        if (child == 0) std::_Exit(Take(shot, folder));
        atWork.emplace(child, shot);
    }
    while (!atWork.empty()) await();
    return missed.empty() ? failed : failed + TakeAll(missed, folder, false);
}

}  // namespace

// Leaves the leak check to the tests.
extern "C" const char* __asan_default_options() { return "detect_leaks=0"; }

int main(int argc, char** argv) {
    const auto folder = std::filesystem::absolute(argv[0]).parent_path() / "looks";
    std::filesystem::create_directories(folder);
    std::vector<std::string> names(argv + 1, argv + argc);
    if (names.size() != 4 || names[0] != "--beside") return TakeAll(Wanted(names), folder) > 0;
    if (TakeAll(Wanted({names[2], names[3]}), folder)) return 1;
    SaveBeside(folder / (names[2] + "_en.png"), folder / (names[3] + "_en.png"), names[1]);
}
