#pragma once
#include "app/popup/popup_base.h"

// What a table asks or tells. It lies above the table and beside the stack of windows: only its own buttons, or the
// table, close it.
class TableDialog : public PopupBase {
public:
    struct Answer {
        Words caption;
        Call call;
    };
    TableDialog(Words title = {}, Words message = {}, Answer yes = {}, Answer no = {});

    FIELD(Label, m_lbMsg);

    // Above the others that are open.
    void Show(bool on);
    bool IsOpen() const { return object->ActiveSelf(); }
    // What the back key means: no, or where there is no choice its only answer.
    void Refuse() const { no_.call ? no_.call() : yes_.call(); }
    void Build() override;

protected:
    Answer yes_, no_;

private:
    static constexpr int kDepth = 200;
    Words title_, message_;
};

// A text of the server. Its button may lead on.
class PublicMessage : public TableDialog {
public:
    // 1: to that scene, 2: out of the app.
    void Show(const std::string& title, const std::string& message, int okAction, const std::string& nextScene);
    void Close() { TableDialog::Show(false); }
    void Build() override;

private:
    void PublicMsgYes();
    int popUpOkValueSave = 0;
    std::string szNextScene;
};

// The server lets the player go as soon as his hand allows it. Without a connection he goes at once.
void LeaveTable(const std::function<void()>& askServer);
