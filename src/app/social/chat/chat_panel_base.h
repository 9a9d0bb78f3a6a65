#pragma once
#include "engine/widgets/text_list.h"
#include "ui/view.h"

// The chat window of a table: two sets of emoticons, ten phrases that the player can change, and a log.
class PanelChatBase : public View {
public:
    explicit PanelChatBase(int depth) : depth_(depth) {}

    // Opens or closes the window. It opens with the emoticons.
    void EnableExtWindow(bool on);
    bool IsOpen() const { return window_->object->ActiveSelf(); }
    // Opens the window with only the emoticons, or closes it.
    void EmoticonWinTogle();

    // Each of these three functions shows one of the pages.
    void OnChatClick() { Turn(kLog); }
    void OnTextMacroClick() { Turn(kMacros); }
    void EmoticonBtnClick();
    void EmoTapBtnClick(int tab);
    void OnEnter();
    void OnMacreEnter(int macro);
    void OnExit() { EnableExtWindow(false); }

    static Color SetListMsgColor(bool system, bool isMy);
    static bool isThereMsg(const std::string& text) { return text.find_first_not_of(' ') != text.npos; }

    void OnStart() override;
    void OnDestroy() override;

protected:
    void Build() override;
    // Adds a line to the log. Both texts get the colours in which the log shows them.
    void AddLine(std::string& name, std::string& msg, bool system, bool isMy);
    virtual void SendLine(const std::string& text) = 0;
    // Returns false if the player can't send an emoticon now.
    virtual bool SendEmoticon(int id) = 0;
    virtual bool HasSeat() const = 0;

private:
    enum Page { kEmoticons, kMacros, kLog, kPages };
    static constexpr int kPads = 12, kMacroCount = 10;
    void BuildTabs();
    void BuildEmoticons();
    void BuildMacros();
    void BuildLog();
    void Turn(Page page);
    void ShowRest(bool on);
    void ShowEmoticons();
    int IdOf(int pad) const { return pad + 1 + kPads * (emoticonTap - 1); }
    void OnClickEmoticon(int pad);
    void MacroChatSetting();
    void MacroChatIndexConfig();

    const int depth_;
    Ref<Panel> window_;
    Ref<Sprite> plate_;
    Ref<Button> cross_;
    Ref<Object> rest_;  // the tabs and the input
    std::array<Ref<Object>, kPages> pages_;
    std::array<Ref<Sprite>, kPages> tabs_, tabIcons_;
    std::array<Ref<Sprite>, kPads> emoBtn3x4;
    std::array<Ref<Button>, 2> m_EmoTap;
    std::array<Ref<InputField>, kMacroCount> m_objMacroChatInput;
    FIELD(InputField, mInput);
    FIELD(TextList, m_TlistMain);
    int emoticonTap = 1;
};
