#pragma once
#include "ui/view.h"

// Shows that the jackpot comes to a player: lights turn at the seat, and the player's photo appears in a golden frame
// and flies to the jackpot's plate. At a table without a plate the amount stays at the seat.
class JackpotMark : public View {
public:
    explicit JackpotMark(int depth) : depth_(depth) {}

    struct Holder {
        std::string photo;
        int sex = 0;
        bool mine = false;
    };
    // Takes three times `time`, and a little for the frame. `near` is called in the middle of the flight, `there` at
    // its end. With a `time` of at most 0.1 only the frame appears, at the plate.
    void Play(float time, const Holder& holder, Ref<Object> plate, Call near, Call there);
    // Shows turning lights for twice `time`, then the amount, which counts up and stays. With a `time` of at most 0.1
    // there are no lights.
    void Stay(float time, int64_t money);
    void Hide();

protected:
    void Build() override;

private:
    Routine Show(float time, Holder holder, Ref<Object> plate, Call near, Call there);
    Routine Settle(float time, int64_t money);
    Routine Gather(float time);
    Routine OpenFrame();
    void Clear();

    FIELD(Sprite, m_sprPlayerJackpotRotate);
    FIELD(Sprite, m_sprPlayerJackpotCircleRotate);
    FIELD(Sprite, m_sprPlayerJackpotPad);
    FIELD(Picture, JackpotTexProfile);
    FIELD(Object, amount_);
    FIELD(Label, m_lbJackpotMoney);
    const int depth_;
    Vec3 home_;
    Running playing_;
};
