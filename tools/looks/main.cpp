// Saves a picture of every screen and window under looks/, in both languages:  look [NAME OR PART OF IT]
#include <fmt/format.h>

#include <algorithm>
#include <cstdlib>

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
#include "tools/looks/looks.h"
#include "ui/view.h"

namespace {

constexpr std::pair<int, int> kShapes[] = {{1024, 768}, {1280, 1024}, {2400, 1080}, {1920, 1200}};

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

// A table without a server hears that its connection stands.
void AnswerPings() {
    if (SubGameSocket::isActive) return;
    ForRoom<R_PING>([]<class Ping>(const Ping&) {
        for (const auto& [game, table] : PacketTracker::tables) table.handle(static_cast<int>(Ping::id));
    });
}

// An empty scene in between, so that each picture starts from nothing.
void SetStage(Driver& driver) {
    for (const char* scene : {"Nothing", "Stage"}) {
        World::Load(scene);
        driver.Frames(2);
    }
}

// What is drawn off screen keeps the size that it was opened with. Whatever was drawn goes before its window does.
void Open(Driver& driver, int width, int height) {
    SetStage(driver);
    Window::Close();
    Window::Open({.width = width, .height = height, .offscreen = true});
}

}  // namespace

int main(int argc, char** argv) {
    const std::string wanted = argc > 1 ? argv[1] : "";
    const auto folder = std::filesystem::absolute(argv[0]).parent_path() / "looks";
    std::filesystem::create_directories(folder);
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    setenv("SDL_AUDIODRIVER", "dummy", 0);
    std::string data = (folder / "data").string(), option = "--data";
    char* arguments[] = {argv[0], option.data(), data.data()};
    StartApp(3, arguments);
    cGlobalInfos::SetURL(Practice().WebAddress("/baseinfo.html?debug="));
    World::AddScene("Nothing", [] {});
    World::AddScene("Stage", BuildStage);

    World::afterRoutines.push_back(AnswerPings);

    Driver driver;
    driver.Run(2);  // the app opens its first scene by itself
    int failed = 0;
    const auto take = [&](const Look& look, const std::string& file) {
        try {
            SetStage(driver);
            look.show(driver);
            driver.Run(look.seconds);
            driver.Picture(folder / file);
        } catch (const std::exception& error) {
            fmt::print(stderr, "{}: {}\n", file, error.what());
            ++failed;
        }
    };
    const bool exact = std::ranges::find(Looks::All(), wanted, &Look::name) != Looks::All().end();
    for (const int language : {0, 1}) {
        Speak<LTEXTUIIDX, GAMELTEXTUIIDX, DOMINOLTEXTUIIDX, LTEXTHOLDEMIDX, LTEXTTIENLENIDX, LTEXTTIENLENSOLOIDX,
              LTEXTRODAVE99IDX>(language);
        for (const Look& look : Looks::All()) {
            if (exact ? look.name != wanted : look.name.find(wanted) == look.name.npos) continue;
            take(look, fmt::format("{}_{}.png", look.name, language ? "id" : "en"));
            if (!look.inEveryShape || language) continue;
            for (const auto& [width, height] : kShapes) {
                Open(driver, width, height);
                take(look, fmt::format("{}_{}x{}.png", look.name, width, height));
            }
            Open(driver, 1280, 720);
        }
    }
    World::Clear();
    return failed > 0;
}
