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
    // Returns the manager, and makes one if there is none yet.
    static cSceneManager* Instance();

    // Starts changing to another scene. Covering the screen takes `fFadeSpeed` seconds, uncovering it as long again.
    // Returns whether a scene is on its way; if not, the wanted one is unknown or already shown.
    static bool LoadLevel(const std::string& aLevelName, float fFadeSpeed);
    // Whether this manager has loaded a scene yet.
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
