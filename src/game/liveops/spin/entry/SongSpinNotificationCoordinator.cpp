#include "game/liveops/spin/entry/SongSpinNotificationCoordinator.h"

#include "engine/files/Preferences.h"
#include "game/config/app/GameInfo.h"
#include "game/config/features/EventFeatures.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/periphery/LocalNotificationService.h"
#include "game/liveops/spin/SongSpinAnalytic.h"
#include "game/liveops/spin/SongSpinService.h"
#include "game/sdk/NotificationPermissionManager.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/views/SV_Root.h"

namespace game {

bool SongSpinNotificationCoordinator::IsEnabled() const {
    return _featureConfig && _featureConfig->IsEnabled() && _featureConfig->Config().IsEnableNotification;
}

void SongSpinNotificationCoordinator::ScheduleReadyNotification(engine::DateTime endCooldownTimeUtc) const {
    if (!IsEnabled() || endCooldownTimeUtc.ticks == 0) return;
    const engine::DateTime local =
        endCooldownTimeUtc.kind == engine::DateKind::Local ? endCooldownTimeUtc : endCooldownTimeUtc.ToLocal();
    LogV2::Log("[SongSpinNotification] Schedule notification at " + local.ToText("G"));
    LocalNotificationService::CancelNotification(NOTIFICATION_ID);
    LocalNotificationService::ScheduleNotification(
        {NOTIFICATION_ID,
         Singleton::GameInfo().ProductName,
         LocalizationData::Get("spin.ready"),
         local,
         {"song_spin_channel", "Song Spin", "Notifications for Song Spin events"}});
}

void SongSpinNotificationCoordinator::CancelReadyNotification() const {
    if (!IsEnabled()) return;
    LogV2::Log("[SongSpinNotification] Cancel notification");
    LocalNotificationService::CancelNotification(NOTIFICATION_ID);
}

void SongSpinNotificationCoordinator::ShowNotificationPopupIfNeeded(SongSpinService& popupOwner) const {
    if (IsEnabled() && !NotificationPermissionManager::IsDecided() &&
        engine::ThePreferences().Int(NOTTIFICATION_REQUEST_POPUP_SHOWN_KEY) != 1)
        ShowNotificationPopup(popupOwner);
}

// It may wait for its turn, and the game end meanwhile.
engine::Task<> SongSpinNotificationCoordinator::ShowNotificationPopup(engine::Ref<SongSpinService> popupOwner) {
    const PopupAnswer answer =
        co_await SV_Root::Instance().LoadPopup(PopupID::SongSpinNotificationRequestPopup, popupOwner, true, 0);
    if (answer == PopupAnswer::Refused) co_return;
    engine::ThePreferences().SetInt(NOTTIFICATION_REQUEST_POPUP_SHOWN_KEY, 1);
    engine::ThePreferences().Save();
}

void SongSpinNotificationCoordinator::AskForNotificationPermission() const {
    if (!IsEnabled()) return;
    SongSpinAnalytic::LogNotificationPopupShow();
    NotificationPermissionManager::RequestNotificationPermission(&RequestNotificationHandled);
}

void SongSpinNotificationCoordinator::RequestNotificationHandled(bool isAllow) {
    SongSpinAnalytic::LogNotificationPopupClick(isAllow);
}

}  // namespace game
