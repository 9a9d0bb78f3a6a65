#pragma once
#include "ui/view.h"

// Shows emoticons: faces and figures at a seat, and things thrown from it at another. Unknown numbers are ignored.
class EmoticonSeat : public View {
public:
    // Numbers up to `kFaces` are faces, those up to `kLast` animated figures.
    static constexpr int kFaces = 12, kLast = 24;

    bool emoticonAction = true;                // the player may send another emoticon
    std::array<Ref<Object>, 5> objEffEmoPull;  // up to five things thrown from here, until they disappear

    virtual bool IsMe() const = 0;
    void EmoticonOn(int emoIdx);
    // Throws the thing with this number, from 1 to 12, at the target.
    void ThrowEmoticon(int emoIdx, const EmoticonSeat& target);
    // Returns where emoticons start and land, in world coordinates.
    Vec3 EmoticonPos() const { return emoticons_->object->Position(); }

protected:
    int faceRounds = 3;  // how many times a face's animation runs
    // Builds what shows the emoticons. They use three depths, from `depth` on.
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
