/*
 * Keeps the song spin feature config and declares the calls that schedule, cancel and ask leave
 * for the "ready" notification. A default-constructed object has no config; Initialize supplies
 * it.
 */
#pragma once
#include "engine/base/DateTime.h"
#include "engine/time/Task.h"
#include "game/config/features/FeatureConfig.h"

namespace game {

class SongSpinService;

// Has the phone tell the player when the jukebox is ready again, and asks once whether it may.
class SongSpinNotificationCoordinator {
public:
    SongSpinNotificationCoordinator() = default;
    static constexpr const char *NOTIFICATION_ID = "song_spin_ready",
                                *NOTTIFICATION_REQUEST_POPUP_SHOWN_KEY = "SongSpinNotificationRequestPopupShown";

    void Initialize(const Feature<SongSpinConfig>& featureConfig) { _featureConfig = featureConfig; }
    bool IsEnabled() const;
    void ScheduleReadyNotification(engine::DateTime endCooldownTimeUtc) const;
    void CancelReadyNotification() const;
    void ShowNotificationPopupIfNeeded(SongSpinService& popupOwner) const;
    void AskForNotificationPermission() const;

private:
    static engine::Task<> ShowNotificationPopup(engine::Ref<SongSpinService> popupOwner);
    static void RequestNotificationHandled(bool isAllow);
    // Empty until Initialize has run, so whatever reads it must allow for having no config. A
    // second Initialize replaces the first one's copy.
    std::optional<Feature<SongSpinConfig>> _featureConfig;
};

}  // namespace game
