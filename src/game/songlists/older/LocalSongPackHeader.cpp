#include "game/songlists/older/LocalSongPackHeader.h"

#include "engine/base/text/Format.h"
#include "engine/files/Preferences.h"
#include "engine/ui/Label.h"
#include "game/ads/AdHelper.h"
#include "game/ads/TypeReward.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/charts/imported/FileBrowser.h"
#include "game/charts/imported/LocalSong.h"
#include "game/charts/imported/LocalSongPack.h"
#include "game/kit/screens/Scenes.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/popups/MessagePopup.h"
#include "game/ui/states/VisualState.h"
#include "game/ui/views/PopupID.h"
#include "game/ui/views/SV_Root.h"

namespace game {

using namespace engine;

namespace {

void OpenFileBrowser() { SV_Root::Instance().LoadPopupClean("FileBrowsePopup", {}, true, 0); }

}  // namespace

void LocalSongPackHeader::OnEnabled() {
    messages_.Add(MessageBusType::LocalSongDataChanged, {*this, [this](const Message&) { RefreshUI(); }});
    messages_.Add(MessageBusType::VideoAdsRewarded, {*this, [](const Message& reward) {
                                                         if (reward.data.Or(TypeReward{}) == TypeReward::ImportSong)
                                                             OpenFileBrowser();
                                                     }});
}

void LocalSongPackHeader::RefreshUI() {
    const LocalSongPack::LocalSongPackData& pack = LocalSong::LocalSongPackData();
    songNumberText->text = Format("x {0}", pack.songDataItems.size());
    expandVS->SetState(pack.isExpanded ? 1 : 0);
    Preferences& preferences = ThePreferences();
    buttonVS->SetState(preferences.Int("free_trial_import_song", -1) == -1 ? 0 : 1);
}

void LocalSongPackHeader::OnExpandClick() {
    LocalSongPack::LocalSongPackData& pack = LocalSong::LocalSongPackData();
    if (pack.songDataItems.empty()) return;
    pack.isExpanded = !pack.isExpanded;
    RefreshUI();
    if (OnExpandChanged) OnExpandChanged();
}

void LocalSongPackHeader::OnImportBtnClicked() {
    if (!CheckPermission()) return;
    AnalyticsHelper::LogNormalAnalytic("UploadLocalContent_upload_click");
    OpenFileBrowser();
}

void LocalSongPackHeader::OnWatchAdsClicked() {
    if (CheckPermission()) AdHelper::ShowRewardedVideoAds(TypeReward::ImportSong, "HomeScene", "uploadlocal");
}

bool LocalSongPackHeader::CheckPermission() {
    if (FileBrowser::CheckPermission() == FileBrowser::Permission::Granted) return true;
    MessagePopup::MessagePopupData notice;
    notice.type = MessagePopup::MessagePopupType::Confirm;
    notice.title = LocalizationData::Get("267");
    notice.content = LocalizationData::Get("268") + "\n\n" + LocalizationData::Get("269");
    notice.clearCloseCallback = true;
    notice.OnConfirm = [] {
        AnalyticsHelper::LogNormalAnalytic("UploadLocalContent_permission_confirm");
        if (FileBrowser::RequestPermission() == FileBrowser::Permission::Denied)  // the phone no longer asks
            SceneManager::OpenPopup(Scenes::GotoPermissionSetting);
    };
    notice.OnClose = [] { AnalyticsHelper::LogNormalAnalytic("UploadLocalContent_permission_close"); };
    SV_Root::Instance().LoadPopup(PopupID::MessagePopup, notice);
    return false;
}

}  // namespace game
