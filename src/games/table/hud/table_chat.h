#pragma once
#include "app/social/chat/chat_panel_base.h"
#include "games/table/table_events.h"

// The chat at a table, and the button that opens it.
class TableChat : public PanelChatBase {
public:
    static inline Ref<TableChat> Instance;
    // With a place for it the emoticons have a button of their own.
    explicit TableChat(Vec2 button, std::optional<Vec2> emoticons = {});

    Ref<Button> button;

    void AddListMsg(std::string id, std::string msg, bool system);
    virtual void ChatBtnClick();
    void EmoticonWinTogle();

protected:
    void Build() override;
    void SendLine(const std::string& text) override;
    bool SendEmoticon(int id) override;

private:
    void OnSidePopup(const SidePopupOpened& opened);
    void OnAllowed(const ChatAllowed& allowed);

    void Toggle(bool emoticonsAlone);

    const Vec2 buttonAt_;
    const std::optional<Vec2> emoticonsAt_;
    Ref<Button> emoticons_;
};
