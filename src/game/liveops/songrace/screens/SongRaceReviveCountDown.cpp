/*
 * Shows the free revive time left, refreshed once a second, and destroys its own entity when that
 * time is over. The icon loads alongside and does not hold up the countdown.
 */
#include "game/liveops/songrace/screens/SongRaceReviveCountDown.h"

#include "engine/ui/UiTweens.h"
#include "game/assets/addressables/AddressablesLoader.h"
#include "game/kit/Singleton.h"
#include "game/liveops/songrace/ISongRaceManager.h"
#include "game/liveops/songrace/field/RaceClock.h"

namespace game {

void SongRaceReviveCountDown::OnEnabled() {
    _canvasGroup->alpha = 0;
    Start(UpdateCountDown());
    UpdateReviveIcon();
}

engine::Routine SongRaceReviveCountDown::UpdateCountDown() {
    co_await engine::Seconds(1);
    engine::FadeTo(*_canvasGroup, 1, 0.5);
    // Without a manager or a free revive, the loop is skipped and the entity goes right after the
    // first second.
    while (manager_ && manager_->IsFreeRevive()) {
        _countDownText->text = RaceClock(manager_->GetRemainingFreeRevive());
        co_await engine::Seconds(1);
    }
    engine::Destroy(Owner());
}

engine::Task<> SongRaceReviveCountDown::UpdateReviveIcon() {
    const auto icon = co_await Singleton::AddressablesLoader().LoadAsset<engine::Sprite>("SongRace/Revive");
    if (icon) _reviveIcon->sprite = icon;
}

}  // namespace game
