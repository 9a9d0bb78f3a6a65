#include "app/start.h"

#include "app/popup/common_popups.h"
#include "core/launch_settings.h"
#include "core/managers.h"
#include "engine/window.h"
#include "engine/world.h"
#include "ui/view.h"

namespace {

void BuildLogin() {
    struct Login : View {
        void Build() override {
            Photo({0, 0}, {1600, 900}, "Textures/LOGIN");
            Text({0, 0}, 1000, "Parlour", Style::kTitle);
        }
    };
    Object* root = Object::Make("UI Root");
    root->Add<UIRoot>();
    Object* login = Object::Make("login", root);
    login->Add<Panel>();
    login->Add<Login>();
    AddCommonPopups(root);
}

}  // namespace

void StartApp(int argc, char** argv) {
    std::vector<std::string> arguments(argv + 1, argv + argc);
    LaunchSettings::Start(arguments);
    Window::Open({});
    World::AddScene("Login", BuildLogin);
    AddPopupManagers();
    AddCoreManagers();
}
