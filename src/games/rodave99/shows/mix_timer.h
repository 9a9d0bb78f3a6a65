#pragma once
#include "games/rodave99/table/table_events.h"
#include "ui/view.h"

// Shows how long the players may still pair their bones anew.
class Panel_MixTimer : public View {
public:
    void Active(const MixTime& time);

protected:
    void Build() override;

private:
    Routine Count(float seconds);

    FIELD(Object, panel_mixTimer);
    FIELD(Bar, sprGage);
    FIELD(Sprite, sprTimer);
    Running counting_;
};
