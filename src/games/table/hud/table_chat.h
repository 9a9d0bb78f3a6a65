#pragma once
#include "app/social/chat/chat_panel_base.h"
#include "games/table/table_events.h"

// The chat at a table, with the button that opens it. Some tables have a second button for the emoticons alone.
class TableChat : public PanelChatBase {
public:
    static inline Ref<TableChat> Instance;
    explicit TableChat(Vec2 button, std::optional<Vec2> emoticons = {});

    Ref<Button> button;
    FIELD(Button, emoticonBtn);

    void AddListMsg(std::string id, std::string msg, bool system);
    virtual void ChatBtnClick();

protected:
    void Build() override;
    void SendLine(const std::string& text) override;
    bool SendEmoticon(int id) override;
    bool HasSeat() const override;

private:
    void OnSidePopup(const SidePopupOpened& opened);
    void OnAllowed(const ChatAllowed& allowed);

    void OnEmoticons();

    const Vec2 buttonAt_;
    const std::optional<Vec2> emoticonsAt_;
};
