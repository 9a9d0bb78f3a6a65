#pragma once
#include "engine/scene/object.h"
#include "protocol/main/main_screen.h"
#include "protocol/main/social.h"

// Copies the player's Facebook picture to the game as the player's photo.
class cFacebookPhotoUpload : public Component {
public:
    static inline std::string szFACEBOOKID;  // the player's id on Facebook; if empty, nothing is copied

    void OnCreate() override;

private:
    void OnMainInfo(const R_00_REF_MAINMYINFO01& me);
    void StartProcess();
    Routine FacebookRoutine();
    static Routine CopyIfChanged(std::string picture);
    Running copying_;
};
