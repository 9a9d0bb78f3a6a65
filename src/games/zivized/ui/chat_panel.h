#pragma once
#include "app/social/chat/chat_panel_base.h"
#include "games/zivized/layers.h"
#include "games/zivized/table_events.h"

// The chat at the Zivized table, and the button that opens it.
class Panel_Chat_01 : public PanelChatBase {
public:
    static inline Ref<Panel_Chat_01> Instance;
    Panel_Chat_01() : PanelChatBase(TableLayer::kChat) {}

    void AddListMsg(std::string id, std::string msg, bool system);
    // At the seat of who said it; -1 is somebody who only watches.
    void ChatBallon(int seat, const std::string& msg);
    void ChatBtnClick();

protected:
    void Build() override;
    void SendLine(const std::string& text) override;
    bool SendEmoticon(int id) override;

private:
    void OnSidePopup(const SidePopupOpened& opened);
};
