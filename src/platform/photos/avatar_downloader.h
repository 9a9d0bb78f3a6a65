#pragma once
#include <list>
#include <optional>
#include <vector>

#include "engine/motion/tween.h"
#include "net/session/session_events.h"
#include "platform/photos/photo_texture.h"
#include "ui/photo.h"

// Gets the photos that PhotoWanted asks for, except enlarged ones, from cPictureManager or from the service.
class cAvtDownloader : public Component {
public:
    static inline Ref<cAvtDownloader> g_Instance;
    // Whether other players' photos may be downloaded over a mobile network.
    static inline bool g_b3GPhotoDownload = true;
    static bool OthersMayCome();

    void reqTexture(const PhotoWanted& wanted);
    // Call this when the photo of this name may have changed.
    static void ReSet(const std::string& strPhotoName);

    void OnCreate() override;
    void OnStart() override;
    void OnSceneLoaded(const std::string&) override;
    void OnFrame() override;

private:
    struct cPhotoReq {
        PhotoWanted first;  // the first request; later ones for the same photo can join it
        std::vector<PhotoWanted> all;
        bool m_bIsWaiting = false;             // waits because ten others are being downloaded
        std::optional<PhotoRequest> download;  // none until the download begins
        bool IsWanted() const;
    };
    // Keeps a photo while a picture shows it.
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
    // Drops the picture's earlier requests, so that no other photo arrives there later.
    void Forget(const Ref<Picture>& picture);
    bool Join(const PhotoWanted& wanted);
    size_t ProcessCount() const;
    static std::string AddressOf(const PhotoWanted& wanted);

    std::list<cPhotoReq> _listPhotoReq;
    std::vector<Shown> shown_;
    float _fFrameTick = 0;
};
