#pragma once
#include <deque>
#include <map>
#include <vector>

#include "engine/scene/world.h"
#include "net/session/session_events.h"
#include "platform/photos/photo_texture.h"
#include "protocol/main/records.h"
#include "ui/photo.h"

// Loads pictures from the web, such as enlarged photos and the icons of other apps, and keeps them until the next
// scene.
class PalunImageCache : public MonoSingleton<PalunImageCache> {
public:
    // Returns true if the picture is shown at once, and false if it has to be loaded first.
    bool LoadTexture(const std::string& path, Ref<Picture> tex);
    bool LoadTexture(const std::string& photoPath, PhotoKind type, Ref<Picture> tex);

    // These load a player's photo, with `forceLoad` over any network. `isMan` chooses the drawing that may be shown
    // instead.
    bool LoadRoomTexture(const st00_PHOTO01& photo, Picture* tex, bool isMan, bool isProfile);
    bool LoadProfileTexture(const std::string& photo, Picture* tex, bool isMan, bool forceLoad);
    bool LoadBigTexture(const st00_PHOTO01& photo, Picture* tex, bool isMan, bool forceLoad);

    void OnCreate() override;
    void OnSceneLoaded(const std::string&) override;

private:
    struct Order {
        std::string path;
        int errorCount = 0;
    };
    struct Waiting {
        Ref<Picture> tex;
        std::string path;
    };
    void Hear(const PhotoWanted& wanted);
    void SetAside(const OwnPhotoStale& stale);
    void ShowNone(Picture* tex, bool isMan);
    bool LoadIfAllowed(const std::string& photo, PhotoKind type, Picture* tex, bool isMan, bool forceLoad);
    void Forget(const Ref<Picture>& tex);
    Routine RunOrder();
    // Stores a picture and gives it to everything that waits for it.
    void Deliver(const std::string& path, const PhotoTexture& came);

    std::map<std::string, PhotoTexture> m_stored;
    std::vector<PhotoTexture> outdated_;
    std::deque<Order> m_orderQueue;
    std::vector<Waiting> waiting_;
    int curProcessingCount = 0, uploads_ = 0;
};
