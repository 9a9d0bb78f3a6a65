#pragma once
#include <queue>
#include <string>

#include "engine/base/ref.h"
#include "engine/device/window.h"
#include "engine/draw/resources.h"
#include "engine/motion/curve.h"
#include "engine/scene/object.h"

// Leads from one scene to the next behind a picture that covers the screen.
class cSceneManager : public Component {
public:
    static inline Ref<cSceneManager> _g_Instance;
    // Made where there is none, without a picture.
    static cSceneManager* Instance();

    // `fFadeSpeed` is what covering the screen takes, in seconds, and uncovering it again. A newer scene replaces one
    // that is on its way. False when no scene is on its way after the call, so that none will be announced as loaded:
    // the scene is unknown, or the one that is shown.
    static bool LoadLevel(const std::string& aLevelName, float fFadeSpeed);
    // Whether the first scene has come. Nobody takes packets before that.
    static bool IsDoneLoadScene() { return loadDone; }
    static inline bool loadDone = false;

    Ref<Texture> _texFadeTexture;
    int _nDrawDepth = -1000;
    float _fAlpha = 1;

    void mLoadLevel(const std::string& levelName, float fFadeSpeed);
    Routine SceneLoadSequence(float fFadeSpeed, std::string sceneName);
    Routine Fade(float start, float end, float time, Curve curve = Curve::Linear());

    void OnCreate() override;
    void OnSceneLoaded(const std::string& scene) override;
    void OnDestroy() override { std::erase(Window::curtains, &curtain_); }

private:
    void Draw(float alpha);

    std::queue<std::string> levelNameQueue;  // the scene on its way
    Running loadSceneRoutine;
    Window::Curtain curtain_;
};
