#pragma once
#include "engine/draw/resources.h"
#include "engine/widgets/widget.h"

// A burst of small sprites, or with `loop` a fountain of them.
class Particles : public Widget {
public:
    int count = 24;
    float seconds = 1, spread = 200, gravity = 300;
    bool loop = false;
    void SetSprite(std::string_view atlas, std::string_view name);
    void Play();
    void Stop();  // adds no new sprites, but lets those in flight finish
    bool IsPlaying() const { return playing_; }
    bool Advance(float seconds);

protected:
    void Draw(Mesh& mesh) override;

private:
    struct Bit {
        Vec2 at, speed;
        float age;
    };
    Bit NewBit(float age) const;
    Ref<Atlas> atlas_;
    std::string name_;
    std::vector<Bit> bits_;
    bool playing_ = false;
};
