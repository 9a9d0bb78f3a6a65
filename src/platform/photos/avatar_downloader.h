#pragma once
#include <list>
#include <optional>
#include <vector>

#include "engine/motion/tween.h"
#include "net/session/session_events.h"
#include "platform/photos/photo_texture.h"
#include "ui/photo.h"

// Brings the photos that screens ask for: from those shown before, or from the service, ten at a time and each only
// once however many pictures want it.
class cAvtDownloader : public Component {
public:
    static inline Ref<cAvtDownloader> g_Instance;
    // Other players' photos may come over a mobile network.
    static inline bool g_b3GPhotoDownload = true;
    static bool OthersMayCome();

    void reqTexture(const PhotoWanted& wanted);
    // The photo of this name has changed: who asks for it from now on gets the new one.
    static void ReSet(const std::string& strPhotoName);

    void OnCreate() override;
    void OnStart() override;
    void OnSceneLoaded(const std::string&) override;
    void OnFrame() override;

private:
    struct cPhotoReq {
        PhotoWanted first;  // others join it
        std::vector<PhotoWanted> all;
        bool m_bIsWaiting = false;             // for one of the ten to end
        std::optional<PhotoRequest> download;  // once it has begun
        bool IsWanted() const;
    };
    // What this has put on a picture, kept for as long as it is seen there.
    struct Shown {
        Ref<Picture> picture;
        PhotoTexture photo;
        Tween fade;
    };

    void Hear(const OwnPhotoStale& stale) { ReSet(stale.photo); }
    void ReqPhotoProcess();
    void FinishNext();
    void Finish(const cPhotoReq& request);
    void SetTexture(const PhotoWanted& wanted, const PhotoTexture& photo);
    // Whatever else was on its way to it.
    void Forget(const Ref<Picture>& picture);
    bool Join(const PhotoWanted& wanted);
    size_t ProcessCount() const;
    static std::string AddressOf(const PhotoWanted& wanted);

    std::list<cPhotoReq> _listPhotoReq;
    std::vector<Shown> shown_;
    float _fFrameTick = 0;
};
