#pragma once
#include "app/social/chat/chat_panel_base.h"
#include "games/table/table_events.h"

// The chat at a table, and the button that opens it.
class TableChat : public PanelChatBase {
public:
    static inline Ref<TableChat> Instance;
    explicit TableChat(Vec2 button);

    Ref<Button> button;

    void AddListMsg(std::string id, std::string msg, bool system);
    virtual void ChatBtnClick();

protected:
    void Build() override;
    void SendLine(const std::string& text) override;
    bool SendEmoticon(int id) override;

private:
    void OnSidePopup(const SidePopupOpened& opened);
    void OnAllowed(const ChatAllowed& allowed);

    const Vec2 buttonAt_;
};
