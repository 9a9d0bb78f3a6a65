#pragma once
#include "engine/scene/object.h"
#include "protocol/main/main_screen.h"
#include "protocol/main/social.h"

// Makes the player's Facebook picture his photo in the game, whenever it has changed there.
class cFacebookPhotoUpload : public Component {
public:
    static inline std::string szFACEBOOKID;  // whose picture; empty: nobody's

    void OnCreate() override;

private:
    void OnMainInfo(const R_00_REF_MAINMYINFO01& me);
    void StartProcess();
    Routine FacebookRoutine();
    static Routine CopyIfChanged(std::string picture);
    Running copying_;
};
