#pragma once
#include <queue>
#include <string>

#include "engine/base/ref.h"
#include "engine/device/window.h"
#include "engine/draw/resources.h"
#include "engine/motion/curve.h"
#include "engine/scene/object.h"

// Changes the scene behind a picture that covers the screen.
class cSceneManager : public Component {
public:
    static inline Ref<cSceneManager> _g_Instance;
    // Returns the manager. If there is none yet, makes one, which has no picture to cover the screen.
    static cSceneManager* Instance();

    // Starts changing to another scene, in place of one that is still on its way. Covering the screen takes
    // `fFadeSpeed` seconds, uncovering it as long again. Returns false if no scene is on its way after the call,
    // because the scene is unknown or already shown; then no scene will be announced as loaded.
    static bool LoadLevel(const std::string& aLevelName, float fFadeSpeed);
    // Whether the first scene is loaded. No packets are handled before that.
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

    std::queue<std::string> levelNameQueue;  // the scene that is on its way, if any
    Running loadSceneRoutine;
    Window::Curtain curtain_;
};
