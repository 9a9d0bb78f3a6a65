#include "app/main_screen/game_button.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <numeric>

#include "app/main_screen/other_games_manager.h"
#include "app/main_screen/question_popups.h"
#include "app/popup/common/ticker.h"
#include "core/assets/asset_bundles.h"
#include "core/store/launch_settings.h"
#include "core/text/tables/app.h"
#include "net/session/session_requests.h"
#include "ui/button_state.h"

namespace {

// The game code 41 stands for Zivized or for Tien Len for two, depending on the settings.
std::string PictureOf(const std::string& gameCode) {
    return gameCode == "41" && LaunchSettings::tienlenSolo ? "TIENLEN" : gameCode;
}

}  // namespace

void ItemMainOtherGame::Build() {
    m_skelAni = FigureAt({}, {}, "");
    touch = object->Add<Collider>();
    touch->SetDepth(m_skelAni->Depth());
    touch->onClick = [this] { OnItemClick(); };
    touch->onOver = [this] { OnItemOver(); };
    touch->onOut = [this] { OnItemLeave(); };

    _sprCCUBar = BarAt({}, {0, 12}, "BAR_FILL_GOLD");
    _sprCCUBar->object->SetActive(false);
    _sprProgressBar = Image({}, "PLATE_DARK");
    _sprProgressBar->SetFill(Sprite::Fill::kVertical, 1);
    _sprProgressBar->SetAlpha(0.7f);
    {
        const auto in = In(_sprProgressBar->object);
        m_lbProgress = Text({}, 80, {}, {26, Style::kIvory, "title"});
        m_lbProgress->SetEffect({0, 0, 0}, 3);
    }
    flag = Image({}, "LABEL_NEW", {}, "Main");
    flag->object->SetActive(false);
    Wear(kGameTile);
}

void ItemMainOtherGame::Wear(const GameLook& look) {
    const auto fit = [](Widget& widget, Vec2 size) {
        widget.SetSize(static_cast<int>(size.x), static_cast<int>(size.y));
    };
    m_skelAni->SetData(look.figure + PictureOf(gameCode));
    m_skelAni->SetAnimation(1, "normal", true);
    fit(*touch, look.size);
    fit(*_sprProgressBar, look.size - Vec2{6, 10});
    _sprProgressBar->object->SetLocalPosition({0, 2});
    m_lbProgress->object->SetLocalPosition({look.size.x / 2 - 44, -18});
    _sprCCUBar->SetWidth(look.crowdWidth);
    _sprCCUBar->object->SetLocalPosition(look.crowd);
    flag->object->SetLocalPosition(look.flag);
}

void ItemMainOtherGame::SetInfo(const st00_GAMELISTDATA01& entry, int position) {
    _info = entry;
    _sort = position;
    ChangeFlag();
}

void ItemMainOtherGame::ChangeFlag() {
    const char* label = nullptr;
    if (_info->nhot == 1) label = "LABEL_HOT";
    if (_info->nNew == 4 || _info->nNew == 5) label = "LABEL_NEW";
    if (_info->nComingSoon == 1) label = "LABEL_SOON";
    flag->object->SetActive(label != nullptr);
    if (label) {
        flag->SetSprite(label);
        flag->MakePixelPerfect();
    }
    object->SetActive(_info->btnState != static_cast<int>(BTNSTATE::INVISIBLE));
    if (_info->btnState == static_cast<int>(BTNSTATE::ENABLE)) {
        _bOpen = true;
        _sprProgressBar->object->SetActive(isDownLoading);
    }
    if (_info->btnState == static_cast<int>(BTNSTATE::DISABLE)) {
        _bOpen = false;
        _sprProgressBar->object->SetActive(true);
        _sprProgressBar->SetFillAmount(1);
    }
}

void ItemMainOtherGame::SetCCU(float percent) {
    _sprCCUBar->object->SetActive(true);
    m_CCUPercent = percent;
}

void ItemMainOtherGame::OnItemClick() {
    if (!_info) return;
    if (!_bOpen) return PANEL_ScrollMessage::g_Instance->ShowMessage(TextOf(LTEXTUIIDX::GAME_CLOSE), 3);
    if (isDownLoading) return AskToCancel();
    cOtherGamesManager::GetInstance()->OnItemClick(this);
}

void ItemMainOtherGame::OnItemOver() {
    if (_info) cOtherGamesManager::GetInstance()->OnItemOver(this);
}

void ItemMainOtherGame::OnItemLeave() {
    if (_info) cOtherGamesManager::GetInstance()->OnItemLeave();
}

void ItemMainOtherGame::AskToCancel() {
    PANEL_MessageBox::GetInstance()->Show(true, MESSAGE_WINDOW_TYPE::YES_NO, {},
                                          LTEXTUIIDX::M_ASSETBULDLE_DOWNLOAD_CANCEL,
                                          {this, &ItemMainOtherGame::ReturnCancelQA});
}

void ItemMainOtherGame::ReturnCancelQA(QA_ACK ack) {
    if (ack != QA_ACK::YES) return;
    ReSetProgress();
    AssetBundleManager::Instance()->Cancel();
}

void ItemMainOtherGame::CashingCheck(const List<st00_ASSETBUNDLE01>& list) {
    _listAssetInfo = list;
    if (list.empty()) return EndCashingCheck(true);
    for (const auto& bundle : list)
        AssetBundleManager::Instance()->CheckAndLoad(
            bundle.szURL, bundle.nVERSIONIDX, {this, [this](bool ok, const std::string&) { EndCashingCheck(ok); }});
}

// One bundle on this device is enough to enter the game.
void ItemMainOtherGame::EndCashingCheck(bool ok) {
    const auto cached = [](const auto& bundle) { return BundleStore::IsCached(bundle.szURL, bundle.nVERSIONIDX); };
    if (ok || std::ranges::any_of(_listAssetInfo, cached))
        SessionRequests::req_CompleteCheckAsset(_info->gameCode);
    else
        PANEL_QuestionAssetDownload::GetInstance()->Show(true, CALL(StartDownload));
}

void ItemMainOtherGame::StartDownload() {
    if (_listAssetInfo.empty()) return;
    _sprProgressBar->object->SetActive(true);
    ShowProgress(0);
    isDownLoading = true;
    awaited_ = _listAssetInfo.size();
    failure_.clear();
    for (const auto& bundle : _listAssetInfo)
        AssetBundleManager::Instance()->Load(bundle.szURL, bundle.nVERSIONIDX, {this, &ItemMainOtherGame::SetWWW},
                                             {this, &ItemMainOtherGame::EndDownload});
}

void ItemMainOtherGame::SetWWW(const BundleStore::Request& request) {
    downloads_.push_back(request);
    _sprProgressBar->object->SetActive(true);
}

void ItemMainOtherGame::OnFrame() {
    if (!downloads_.empty()) {
        const float done = std::accumulate(downloads_.begin(), downloads_.end(), 0.f,
                                           [](float sum, const auto& one) { return sum + one.Progress(); });
        ShowProgress(done / static_cast<float>(downloads_.size()));
    } else if (viewUser) {
        _sprCCUBar->SetValue(m_CCUPercent);
    }
}

// Called for each bundle.
void ItemMainOtherGame::EndDownload(bool ok, const std::string& message) {
    if (!ok) failure_ = message;
    if (--awaited_ > 0) return;
    isDownLoading = false;
    AssetBundleManager::Instance()->Cancel();
    ReSetProgress();
    if (!failure_.empty()) return PANEL_ScrollMessage::g_Instance->ShowMessage(failure_, 5);
    PANEL_MessageBox::GetInstance()->Show(true, MESSAGE_WINDOW_TYPE::YES_NO, LTEXTUIIDX::T_SUCCESSPURCHASE,
                                          LTEXTUIIDX::M_ASSETBULDLE_DOWNLOAD_COMPLETE,
                                          {this, &ItemMainOtherGame::ReturnMoveSceneQA}, true);
}

void ItemMainOtherGame::ReturnMoveSceneQA(QA_ACK ack) {
    if (ack == QA_ACK::YES) SessionRequests::req_CompleteCheckAsset(_info->gameCode);
}

void ItemMainOtherGame::ShowProgress(float share) {
    _sprProgressBar->SetFillAmount(reverseProgress ? 1 - share : share);
    m_lbProgress->SetText(share < 1 ? fmt::format("{:.0f}%", std::floor(share * 100)) : "");
}

void ItemMainOtherGame::ReSetProgress() {
    downloads_.clear();
    ShowProgress(1);
    _sprProgressBar->object->SetActive(false);
}
