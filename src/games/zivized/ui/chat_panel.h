#pragma once
#include "games/zivized/seats/player.h"
#include "games/zivized/table_events.h"

class Panel_Chat_01 : public View {
public:
    static inline Ref<Panel_Chat_01> Instance;
    void OnCreate() override { Instance = this; }
    void AddListMsg(const std::string& /*id*/, const std::string& /*msg*/, bool /*system*/) {}
    void ChatBallon(int /*seat*/, const std::string& /*msg*/) {}
};
