#include "game/social/friends/LeaderboardPopup.h"

#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/player/GlobalService.h"
#include "game/social/SocialHelpers.h"
#include "game/social/friends/GlobalLeaderBoard_UI.h"
#include "game/social/friends/LevelRankingService.h"
#include "game/social/friends/SongLevelRanking.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/helpers/ObjectExtensions.h"
#include "game/ui/views/MessageBoxDataModel.h"
#include "game/ui/views/SV_Root.h"

namespace game {
namespace {

using LocalizationData::Get;

}  // namespace

void LeaderboardPopup::OnSet(const engine::Any& given) {
    ConfigManager::Instance().IsOpenUserProfile = true;
    const SongPtr song = given.Or(SongPtr());
    SongDataCtrl->Owner().SetActive(song != nullptr);
    GlobalDataCtrl->Owner().SetActive(!song);
    if (song) SongDataCtrl->OnSet(song);
    else GlobalDataCtrl->TabFriend();
    SetActiveIfNotNull(reloadFriendBtn, IsSignedIn());
    messages_.Clear();
    messages_.Add(MessageBusType::LogedIntoServer,
                  {*this, [this](const Message&) { SetActiveIfNotNull(reloadFriendBtn, true); }});
}

void LeaderboardPopup::OnClose() {
    SVView::OnClose();
    ConfigManager::Instance().IsOpenUserProfile = false;
    MessageBus::Announce({MessageBusType::OnShowMergeSceneUI, {}});
}

void LeaderboardPopup::RetryFriendList() {
    const auto reload = [] {
        SceneManager::SetLoadingVisible(true);
        LevelRankingService::Instance().RetryInitFriendData().Then([] {
            SceneManager::SetLoadingVisible(false);
            if (LevelRankingService::Instance().IsFailSyncData()) Tell(Get("325"), Get("312"));
        });
    };
    SV_Root::Instance().LoadPopup(PopupID::MessageBoxPopupNew,
                                  MessageBoxDataModel(Get("social.reloadText"), Get("social.reload"), reload,
                                                      Get("social.cancel"), {}, Get("325")),
                                  false);
}

}  // namespace game
