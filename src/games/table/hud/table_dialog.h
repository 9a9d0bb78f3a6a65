#pragma once
#include "app/popup/popup_base.h"

// A question or a message of the table. It lies above the table, outside the stack of windows.
class TableDialog : public PopupBase {
public:
    struct Answer {
        Words caption;
        Call call;
    };
    TableDialog(Words title = {}, Words message = {}, Answer yes = {}, Answer no = {});

    FIELD(Label, m_lbMsg);

    // Opens or closes the dialog. The one opened last lies on top.
    void Show(bool on);
    bool IsOpen() const { return object->ActiveSelf(); }
    // Answers for the back key: with no, or with the only answer if there is no choice.
    void Refuse() const { no_.call ? no_.call() : yes_.call(); }
    void Build() override;

protected:
    Answer yes_, no_;

private:
    static constexpr int kDepth = 200;
    Words title_, message_;
};

// A text of the server. Its button may lead to another scene or end the app.
class PublicMessage : public TableDialog {
public:
    // `okAction` says what the button does: 1 opens `nextScene`, 2 ends the app.
    void Show(const std::string& title, const std::string& message, int okAction, const std::string& nextScene);
    void Close() { TableDialog::Show(false); }
    void Build() override;

private:
    void PublicMsgYes();
    int popUpOkValueSave = 0;
    std::string szNextScene;
};

// Calls `askServer`, which sends the player's wish to leave. Without a connection, opens the lobby instead.
void LeaveTable(const std::function<void()>& askServer);
