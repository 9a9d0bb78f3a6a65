#pragma once
#include "ui/view.h"

// What somebody says at a table, beside his seat.
class ItemGameChatBalloon : public View {
public:
    void StartShowMessage(std::string /*strMessage*/) {}
};
