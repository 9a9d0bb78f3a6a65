#pragma once
#include <deque>
#include <map>
#include <vector>

#include "engine/scene/world.h"
#include "net/session/session_events.h"
#include "platform/photos/photo_texture.h"
#include "protocol/main/records.h"
#include "ui/photo.h"

// Pictures by their whole addresses: enlarged photos, the icons of other apps. They stay until the next scene.
class PalunImageCache : public MonoSingleton<PalunImageCache> {
public:
    // True: it is there already. Otherwise it comes later, unless another one was asked for meanwhile.
    bool LoadTexture(const std::string& path, Ref<Picture> tex);
    bool LoadTexture(const std::string& photoPath, PhotoKind type, Ref<Picture> tex);

    // A player's photo. A man or a woman stands for it until it has come, and where none may come over this network;
    // in a room only with `isProfile`, and never for one that is to be enlarged.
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
    // To all who wait for it.
    void Deliver(const std::string& path, const PhotoTexture& came);

    std::map<std::string, PhotoTexture> m_stored;
    std::vector<PhotoTexture> outdated_;
    std::deque<Order> m_orderQueue;
    std::vector<Waiting> waiting_;
    int curProcessingCount = 0, uploads_ = 0;
};
