#pragma once
#include <deque>

#include "engine/motion/clip_player.h"
#include "ui/view.h"

// One line of a ticker.
struct stSCROLLMESSAGE_INFO {
    float _fPauseTime = 0;  // seconds for which it stays
    std::string _strMessage, _strPhoto;
    int _nDisconnect = 0;        // 1: the connections are closed after the line
    int _nDisconnectTarget = 0;  // 1: only the one to the main server, 2: only the one to the room, others: both
    int _nForm = 0;              // how the line looks; each ticker has its own forms
    bool _bAnswer = false;       // whether ShowAnswer has queued it
};

// Shows one line after another in a strip. A text that is already shown or waiting is not queued again.
class Ticker : public View {
public:
    // `place` and `size` are the strip's initial place and size, on a screen of 1280 × 720.
    Ticker(Vec2 place, Vec2 size) : place_(place), size_(size) {}

    // `bIsImmediatelyShow` puts the line before all waiting lines.
    void ShowMessage(std::string msg, float fPauseTime = 5, int nIsDisconnect = 0, int nIsDisconnectTarget = 0,
                     bool bIsImmediatelyShow = false, std::string strPhoto = {}, int nForm = 0);
    // Shows an answer to the player before all waiting lines, and in place of an earlier answer.
    void ShowAnswer(std::string msg, float fPauseTime = 5);
    bool IsEmpty() const { return _listScollMessage.empty(); }
    bool IsSameMessage(const std::string& strMessage) const { return FindIdx(strMessage) >= 0; }
    int FindIdx(const std::string& strMsg) const;

    void OnStartPause() { Later(_stPlayNowInfo._fPauseTime, CALL(OnPauseTimeIsUp)); }
    void OnPauseTimeIsUp() { m_aniShow->Play(clips_ + "DisEnableScrollMessage"); }
    void OnFinish();
    // Dismisses the line after a tap, unless it is still sliding.
    void OnClose();

    void Build() override;
    void OnStart() override { m_aniShow->object->SetActive(!IsEmpty()); }

protected:
    FIELD(Label, m_lbJackPotMessage);
    FIELD(Picture, m_texJackPotUser);
    Ref<Object> stand;  // holds the strip at its place

    virtual void BuildStrip() = 0;
    // Lays out a line. Returns the first part of the names of the clips that move it in and out.
    virtual std::string Dress(const stSCROLLMESSAGE_INFO& line) = 0;

    Label* Line();
    Vec2 Size() const { return size_; }
    void SetWidth(float width);
    void Take(stSCROLLMESSAGE_INFO line) { _stPlayNowInfo = std::move(line); }
    // Builds a line with the winner's photo beside the text.
    void BuildJackpot();
    void ShowJackpot(const stSCROLLMESSAGE_INFO& line);
    // Sets the text and fits the label's width to it.
    void Say(Label& label, const std::string& text) const;

private:
    float Room() const { return size_.x - 2 * size_.y; }
    void ShowNext();
    static void Disconnect(int target);

    const Vec2 place_;
    Vec2 size_;
    Ref<Collider> area_;
    FIELD(ClipPlayer, m_aniShow);
    std::deque<stSCROLLMESSAGE_INFO> _listScollMessage;
    stSCROLLMESSAGE_INFO _stPlayNowInfo;
    std::string clips_;
};

// The ticker for general messages. A line with form 2 or with a photo is about a jackpot.
class PANEL_ScrollMessage : public Ticker {
public:
    static inline Ref<PANEL_ScrollMessage> g_Instance;
    // The strip is at this object while a mini game is open.
    static inline Ref<Object> aside;
    FIELD(Sprite, m_sprBg);
    FIELD(Label, m_lbMessage);
    // Makes this the current line, without queuing or showing it.
    void SetInfo(stSCROLLMESSAGE_INFO line) { Take(std::move(line)); }
    PANEL_ScrollMessage() : Ticker({}, {kWide, 56}) {}
    void OnCreate() override { g_Instance = this; }
    void OnFrame() override;

protected:
    void BuildStrip() override;
    std::string Dress(const stSCROLLMESSAGE_INFO& line) override;

private:
    static constexpr float kWide = 940, kNarrow = 496;
};

// The ticker for the messages of a table. Form 0 is a plain line. Forms 1, 10 and 11 are about quests: 1 has the mark
// for daily quests, 10 that for special quests, and 11 both. Form 2 is a jackpot.
class PANEL_GameScrollMessage : public Ticker {
public:
    static inline Ref<PANEL_GameScrollMessage> g_Instance;
    FIELD(Object, m_objBaseScroll);
    FIELD(Object, m_objQuestScroll);
    FIELD(Object, m_objJackpotScroll);
    FIELD(Label, m_lbMessage);
    FIELD(Label, m_lbQuestMessage);
    FIELD(Sprite, m_sprQuestDayMark);
    FIELD(Sprite, m_sprQuestSpecialMark);
    PANEL_GameScrollMessage() : Ticker({0, 330}, {780, 56}) {}  // in the top row, left of the table's buttons
    void OnCreate() override { g_Instance = this; }

protected:
    void BuildStrip() override;
    std::string Dress(const stSCROLLMESSAGE_INFO& line) override;

private:
    Object* BuildPart(std::string_view back, const std::function<void()>& build);
    void PlaceQuestMarks(bool day, bool special);
};
