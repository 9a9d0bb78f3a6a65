#include "app/start.h"

#include "core/launch_settings.h"
#include "engine/window.h"
#include "engine/world.h"
#include "net/crypt_aes.h"
#include "ui/view.h"
#include "core/text_table.h"
#include "engine/bundles.h"

namespace {

struct Demo : View {
    FIELD(Label, m_lbPhrase);
    void Build() override {
        Image({0, 0}, "PLATE", {760, 420});
        m_lbPhrase = Text({0, 40}, 640, LTEXTUIIDX::T_WELCOME_PHRASE);
        ButtonAt({0, -140}, LTEXTUIIDX::T_OK, CALL(OnClose));
    }
    void OnClose() { m_lbPhrase->SetText("closed"); }
};

}  // namespace

void StartApp(int argc, char** argv) {
    std::vector<std::string> arguments(argv + 1, argv + argc);
    LaunchSettings::Start(arguments);
    Window::Open({});
    World::AddScene("Login", [] {
        Object* root = Object::Make("UI Root");
        root->Add<UIRoot>();
        Object* demo = Object::Make("demo", root);
        demo->Add<Panel>();
        demo->Add<Demo>();
    });
    World::Load("Login");
}
