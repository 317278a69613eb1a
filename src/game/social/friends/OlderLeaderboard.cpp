#include "game/social/friends/OlderLeaderboard.h"

#include "engine/files/Preferences.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/list/VirtualList.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/config/app/GameConst.h"
#include "game/kit/utilities/DeviceUtils.h"
#include "game/liveops/notices/NotificationsManager.h"
#include "game/player/PlayerDataModel.h"
#include "game/social/account/SignIn.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/helpers/ObjectExtensions.h"
#include "game/ui/popups/MessagePopup.h"
#include "game/ui/views/SV_Root.h"

namespace game {

void LeaderBoardAvatar2::OnEnableFS() {
    SSController::OnEnableFS();
    AnalyticsHelper::LogNormalAnalytic("Leadboard_click", "param", "Guest");
    engine::ThePreferences().SetInt(GameConst::VIEW_LEADERBOARD, 0);
    NotificationsManager::Instance().CheckNotifi(NotificationType::G2_leaderBoard);
    board->TabFriend();
}

void LeaderBoardAvatar2::MoveScrollToMeAndShare() const {
    const bool isOnline = DeviceUtils::HasInternet();
    if (isOnline && board->listView->Count() > 0) return board->ShareScreenshot();
    MessagePopup::MessagePopupData notice;
    notice.type = MessagePopup::MessagePopupType::Ok;
    notice.title = LocalizationData::Get("325");
    notice.content = LocalizationData::Get(isOnline ? "404" : "405");
    notice.showClose = false;
    notice.OnOK = [] { SceneManager::CloseScene(); };
    SV_Root::Instance().LoadPopup(PopupID::MessagePopup, notice, false);
}

void LeaderBoardHomeItem::Init(const OnePlayerRankingData& data, std::string index) {
    const engine::Color white{1, 1, 1, 1}, black{0, 0, 0, 1};
    const bool isOwn = data.id == TheProfile().facebook_id;
    picture_.ShowAccount(avatar, data.id);
    Say(lblTotalCrown, std::to_string(data.totalCrown));
    Say(lblTotalStars, std::to_string(data.totalStar));
    Say(lblIndex, std::move(index));
    background->color = isOwn ? clDefault : white;
    for (const auto& label : {lblTotalCrown, lblTotalStars, lblIndex}) label->color = isOwn ? white : black;
}

void LeaderBoardHome::OnEnabled() {
    for (const auto type : {MessageBusType::FinishSyncLevelRanking, MessageBusType::FailSyncLevelRanking,
                            MessageBusType::FacebookLoginFailed}) {
        messages_.Add(type, {*this, [this](const Message&) { EndWaiting(); }});
    }
    EndWaiting();
}

void LeaderBoardHome::SetActive() const {
    SetActiveIfNotNull(login, true);
    SetActiveIfNotNull(data, false);
}

void LeaderBoardHome::OnLoginClick() {
    if (isLogingFB) return;
    isLogingFB = DeviceUtils::HasInternet();  // without a network no sign-in begins, and no message ends it
    SetActiveIfNotNull(login, !isLogingFB);
    SetActiveIfNotNull(watingAnim, isLogingFB);
    SignIn::Begin("home");
}

void LeaderBoardHome::EndWaiting() {
    isLogingFB = false;
    SetActiveIfNotNull(watingAnim, false);
    SetActive();
}

}  // namespace game
