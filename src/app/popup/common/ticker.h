#pragma once
#include <deque>

#include "engine/motion/clip_player.h"
#include "ui/view.h"

// One line of a ticker.
struct stSCROLLMESSAGE_INFO {
    float _fPauseTime = 0;  // seconds that it stays
    std::string _strMessage, _strPhoto;
    int _nDisconnect = 0;        // 1: connections end once it has gone
    int _nDisconnectTarget = 0;  // 1 that to the main server, 2 that to the room, others both
    int _nForm = 0;              // how it looks: each ticker has its own forms
    bool _bAnswer = false;       // to what the player did last
};

// Shows one line after another in a strip that slides in, stays and slides out. How the strip looks says the kind of
// ticker. A line is known by its text: it does not queue twice.
class Ticker : public View {
public:
    // Where the strip lies on a screen of 1280 × 720, and how large it is: beside whatever the player wants to see and
    // touch meanwhile.
    Ticker(Vec2 place, Vec2 size) : place_(place), size_(size) {}

    // `bIsImmediatelyShow`: next, before all that wait.
    void ShowMessage(std::string msg, float fPauseTime = 5, int nIsDisconnect = 0, int nIsDisconnectTarget = 0,
                     bool bIsImmediatelyShow = false, std::string strPhoto = {}, int nForm = 0);
    // What comes of the player's own tap. It takes the place of the answer to an earlier one.
    void ShowAnswer(std::string msg, float fPauseTime = 5);
    bool IsEmpty() const { return _listScollMessage.empty(); }
    bool IsSameMessage(const std::string& strMessage) const { return FindIdx(strMessage) >= 0; }
    int FindIdx(const std::string& strMsg) const;

    void OnStartPause() { Later(_stPlayNowInfo._fPauseTime, CALL(OnPauseTimeIsUp)); }
    void OnPauseTimeIsUp() { m_aniShow->Play(clips_ + "DisEnableScrollMessage"); }
    void OnFinish();
    // A tap sends a line away that stands to be read.
    void OnClose();

    void Build() override;
    void OnStart() override { m_aniShow->object->SetActive(!IsEmpty()); }

protected:
    FIELD(Label, m_lbJackPotMessage);
    FIELD(Picture, m_texJackPotUser);
    Ref<Object> stand;  // of the strip

    virtual void BuildStrip() = 0;
    // Lays out what a line shows, and answers how the names of the clips begin that move it in and out.
    virtual std::string Dress(const stSCROLLMESSAGE_INFO& line) = 0;

    Label* Line();
    Vec2 Size() const { return size_; }
    // The strip's; the line that is on view is laid out anew.
    void SetWidth(float width);
    void Take(stSCROLLMESSAGE_INFO line) { _stPlayNowInfo = std::move(line); }
    // A text with the winner's photo beside it.
    void BuildJackpot();
    void ShowJackpot(const stSCROLLMESSAGE_INFO& line);
    // The label becomes as wide as its text.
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

// The one outside of the tables. Form 2, or any with a photo, is a jackpot.
class PANEL_ScrollMessage : public Ticker {
public:
    static inline Ref<PANEL_ScrollMessage> g_Instance;
    // Lines stand here while a game lies open over the screen, and leave its buttons free.
    static inline Ref<Object> aside;
    FIELD(Sprite, m_sprBg);
    FIELD(Label, m_lbMessage);
    // The line that counts as the one on view; it neither queues nor plays.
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

// The one at the tables. Form 0 is a plain line; 1, 10 and 11 are about quests, with the mark of the day, the special
// one or both; 2 is a jackpot; any other leaves the strip as it was.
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
    PANEL_GameScrollMessage() : Ticker({0, 330}, {780, 56}) {}  // between the table's name and its buttons
    void OnCreate() override { g_Instance = this; }

protected:
    void BuildStrip() override;
    std::string Dress(const stSCROLLMESSAGE_INFO& line) override;

private:
    Object* BuildPart(std::string_view back, const std::function<void()>& build);
    void PlaceQuestMarks(bool day, bool special);
};
