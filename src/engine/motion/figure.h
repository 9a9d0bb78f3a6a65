#pragma once
#include <map>

#include "engine/widgets/widget.h"

// An animated picture, such as a character or an emoticon, drawn frame by frame. An animation without art draws nothing
// and lasts half a second. Of several tracks, the highest one that has art is shown. Animations go on while the figure
// is hidden.
class Figure : public Widget {
public:
    // Adds figures from JSON: {"NAME": {"atlas", "scale", "animations": {"idle": {"frames": […], "seconds"}}}}. A
    // figure's variant with the skin "red" is called "NAME_red".
    static void Define(std::string_view json);

    void SetData(std::string_view figure);  // also clears all tracks
    const std::string& Data() const { return data_; }
    void SetSkin(std::string_view skin);
    // Both return a number by which a routine can wait for the animation:
    //  co_await figure->Ended(figure->SetAnimation(0, "animation", false));
    int SetAnimation(int track, std::string_view name, bool loop);
    int AddAnimation(int track, std::string_view name, bool loop);
    // Waits until the animation has run once, was replaced or cleared, or the figure is gone.
    Routine Ended(int entry);
    void ClearTrack(int track);
    void ClearTracks();
    std::string Animation(int track = 0) const;
    float Length(int track = 0) const;  // seconds of the current animation at normal speed
    void SetSpeed(float speed) { speed_ = speed; }
    bool Advance(float seconds);

protected:
    void Draw(Mesh& mesh) override;

private:
    struct Art;
    struct Entry {
        int id;
        std::string name;
        bool loop;
        float time = 0;
        bool ended = false;
    };
    static std::map<std::string, Art, std::less<>>& Known();
    const Art* FindArt() const;
    float Length(const Entry& entry) const;
    std::string Frame() const;
    bool Runs(int entry) const;
    void Refresh();

    std::string data_, skin_, frame_;
    std::map<int, std::vector<Entry>> tracks_;
    float speed_ = 1;
};
