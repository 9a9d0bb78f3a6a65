#pragma once
#include <memory>

#include "engine/draw/resources.h"
#include "engine/scene/routine.h"

// A photo that comes from the web. It is read beside the frames, however long a stranger's takes.
class PhotoRequest {
public:
    explicit PhotoRequest(const std::string& address);
    bool Done() const;
    void Cancel();             // done at once, without a picture
    Routine Finished() const;  // co_await request.Finished()
    // None while it is not done, and where it failed or brought no picture.
    const ScreenPicture& Picture() const;

private:
    struct State;
    std::shared_ptr<State> state_;
};

// A player's picture. A downloaded one lives for as long as somebody holds it, one of the app's own by itself.
class PhotoTexture {
public:
    PhotoTexture() = default;
    explicit PhotoTexture(Texture* ownOfTheApp) : texture_(ownOfTheApp) {}
    explicit PhotoTexture(const PhotoRequest& request);

    Texture* get() const { return texture_.get(); }
    explicit operator bool() const { return get() != nullptr; }

private:
    std::shared_ptr<Texture> downloaded_;
    Ref<Texture> texture_;
};
