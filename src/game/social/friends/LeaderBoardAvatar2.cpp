#include "game/social/friends/LeaderBoardAvatar2.h"

#include "engine/files/Preferences.h"
#include "engine/ui/list/VirtualList.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/config/app/GameConst.h"
#include "game/kit/utilities/DeviceUtils.h"
#include "game/liveops/notices/NotificationsManager.h"
#include "game/ui/LocalizationData.h"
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

}  // namespace game
