#pragma once
#include "ui/view.h"

// What a seat shows of the emoticons that players send: faces over its own picture, and what is thrown from it at
// another seat. Numbers come from other players; one that nobody knows shows nothing.
class EmoticonSeat : public View {
public:
    static constexpr int kFaces = 12, kLast = 24;  // those after the faces are figures

    bool emoticonAction = true;                // the player may send another emoticon
    std::array<Ref<Object>, 5> objEffEmoPull;  // what was thrown from here and is still on its way

    virtual bool IsMe() const = 0;
    void EmoticonOn(int emoIdx);
    // One of the first twelve. The device buzzes when it hits the player's own seat.
    void ThrowEmoticon(int emoIdx, const EmoticonSeat& target);
    // Where emoticons leave from and land, in the world.
    Vec3 EmoticonPos() const { return emoticons_->object->Position(); }

protected:
    int faceRounds = 3;  // how often a face moves through its pictures
    // In three panels from `depth` on.
    void BuildEmoticons(Vec2 at, int depth);

private:
    Routine ShowFace(int emoIdx);
    Routine ShowFigure(int emoIdx);
    Routine Fly(Ref<Panel> thing, Ref<Sprite> look, int emoIdx, Vec3 to, bool atMe);

    Ref<Panel> emoticons_;
    FIELD(Sprite, sprEmoticon);
    FIELD(Figure, aniEmoticon);
    Running showing_;
};
