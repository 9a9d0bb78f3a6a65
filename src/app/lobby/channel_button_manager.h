#pragma once
#include "protocol/main/lobby.h"
#include "ui/view.h"

// Shows the player's channel and how crowded it is. A tap lists the other channels.
class cChannelButtonManager : public View {
public:
    struct ItemChannelButton {
        Ref<Button> m_btnChannel;
        Ref<Label> m_lbChannel;
        Ref<Bar> m_sprChanelPorogress;
        int m_nMyCHLV = -1;  // -1: the button offers no channel
    };
    FIELD(Label, m_lbChannel);
    FIELD(Bar, m_lbNowChannelGage);
    std::vector<ItemChannelButton> m_arrItemChannelButtons;

    void SetChannelInfo(const R_00_REF_CHANNELLEVEL01& channels);
    void SetChannelInfo(const R_00_REF_CHLVCCUINFO01& crowds);
    bool IsOpen() const { return _bIsOpenChannelButtons; }
    void OpenChannel(bool bOpen);
    void OnMainButtonClick() { OpenChannel(!_bIsOpenChannelButtons); }
    void OnChannelItemClick(int nIdx);

    void Build() override;
    void OnCreate() override;
    void OnFrame() override;

private:
    void AddItem();
    void Refresh();
    Routine OnesChannel();

    FIELD(Object, m_others);
    List<st00_CHANNELLEVEL01> _info;
    List<st00_CHLVCCU01> _channelInfo;
    bool _bIsOpenChannelButtons = false;
    bool _bOnesChannelBtn = true;  // whether the list still has to open once by itself
    float _fBtnTime = 0;           // seconds since the list opened or the pointer was last on one of its buttons
};
