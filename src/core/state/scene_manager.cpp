/*
 * Changes scenes behind a curtain. LoadLevel() checks the request, mLoadLevel() drops a change
 * under way, and SceneLoadSequence() covers the screen, loads and uncovers it. levelNameQueue
 * never holds more than one name, and OnSceneLoaded() empties it.
 */
#include "core/state/scene_manager.h"

#include <algorithm>

#include "core/assets/atlas_set.h"
#include "core/only_one.h"
#include "engine/scene/world.h"

cSceneManager* cSceneManager::Instance() {
    if (!_g_Instance) Object::Make("PF_SCENEMANAGER")->Add<cSceneManager>();
    return _g_Instance.get();
}

void cSceneManager::OnCreate() {
    // The window keeps a pointer to curtain_, so OnDestroy() must take it out again.
    if (OnlyOne(_g_Instance, this)) Window::curtains.push_back(&curtain_);
}

bool cSceneManager::LoadLevel(const std::string& aLevelName, float fFadeSpeed) {
    auto& loader = *Instance();
    // A reference, not a copy, so the return below sees what mLoadLevel() has just queued.
    const auto& coming = loader.levelNameQueue;
    if (!World::Knows(aLevelName))
        EngineLog::Line("there is no scene '{}'", aLevelName);
    else if (World::CurrentScene() != aLevelName && (coming.empty() || coming.front() != aLevelName))
        loader.mLoadLevel(aLevelName, fFadeSpeed);
    return !coming.empty();
}

void cSceneManager::mLoadLevel(const std::string& levelName, float fFadeSpeed) {
    // The old sequence has to stop first, or two fades would draw on the same curtain.
    loadSceneRoutine.Stop();
    World::CancelLoad();
    levelNameQueue = {};
    levelNameQueue.push(levelName);
    loadSceneRoutine = Start(SceneLoadSequence(fFadeSpeed, levelName));
}

void cSceneManager::OnSceneLoaded(const std::string&) { levelNameQueue = {}; }

Routine cSceneManager::SceneLoadSequence(float fFadeSpeed, std::string sceneName) {
    co_await Fade(0, 1, fFadeSpeed);
    World::Load(sceneName);
    co_await Until([] { return !World::Loading(); });
    loadDone = true;
    Tesvane::UIUtility::WidgetSet();
    Resources::LetGoUnseen();
    // The loading time makes the next frame long. The fade waits until that frame is over, otherwise a short fade would
    // be skipped.
    co_await NextFrame();
    co_await NextFrame();
    co_await Fade(1, 0, fFadeSpeed);
    // Frees pictures that the new scene doesn't show.
    Resources::LetGoUnseen();
}

Routine cSceneManager::Fade(float start, float end, float time, Curve curve) {
    for (Progress passed{time}; !passed.Done(); co_await NextFrame())
        Draw(Mix(start, end, std::clamp(curve(passed.Step()), 0.f, 1.f)));
    // Ends on the exact value, whatever the curve gave at the last step.
    Draw(end);
}

// Without a fade picture, nothing covers the screen.
void cSceneManager::Draw(float alpha) {
    // _fAlpha keeps the wanted value even if a missing picture makes the curtain transparent.
    _fAlpha = std::clamp(alpha, 0.f, 1.f);
    curtain_ = {_texFadeTexture, _texFadeTexture ? _fAlpha : 0, _nDrawDepth};
}
