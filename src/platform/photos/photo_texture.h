#pragma once
#include <memory>

#include "engine/draw/resources.h"
#include "engine/scene/routine.h"

// A photo from the web, which is decoded on another thread.
class PhotoRequest {
public:
    explicit PhotoRequest(const std::string& address);
    bool Done() const;
    void Cancel();             // ends an unfinished request at once, without a picture
    Routine Finished() const;  // co_await request.Finished()
    // Returns an empty picture until the request is done, and if it failed or brought no picture.
    const ScreenPicture& Picture() const;

private:
    struct State;
    std::shared_ptr<State> state_;
};

// Holds a picture from the web or one of the app's own. A downloaded one lives for as long as a PhotoTexture holds it.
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
