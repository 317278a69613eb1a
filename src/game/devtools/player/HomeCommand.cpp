// "do home": the player is a returning one who has seen every lesson and has no popup due, and the script goes on when
// the list of songs is calm. A feature that would greet a newcomer, or interrupt a result, says here how it is past.
#include "engine/files/Preferences.h"
#include "engine/host/ScriptCommands.h"
#include "game/app/SceneManager.h"
#include "game/liveops/album/ArtistCollectionManager.h"
#include "game/liveops/spin/SongSpinStateController.h"
#include "game/player/PlayerDataService.h"

namespace game {
namespace {

// Must run before the start-up reads these preferences.
void SetPreferencesOfReturningPlayer() {
    PlayerDataService::Instance().SetTutorialDone(true);
    for (const std::string tour : {"FirstLevelUp", "JourneyRewardOnboard", "JourneyRewardReceiveOnboard"}) {
        engine::ThePreferences().SetInt("LevelJourneyTutorial_" + tour, 1);
    }
    engine::ThePreferences().SetInt("NewThemePopupShown", 1);
    engine::ThePreferences().SetInt("LeaderboardRankUpPopupShowed", 1);
}

// Runs in the frame after the profile was loaded, before home looks at it.
void SetProfileOfReturningPlayer(PlayerDataModel& player) {
    player.isFirstTimeMenu = false;
    PlayerDataService::Instance().ResetDailyRewardState();  // today's gift still waits, but the calendar was seen
    PlayerDataService::Instance().GetUserDailyReward().timeOpen = engine::DateTime::Now().ticks;
}

// Asked every frame, as the album comes later than the profile.
void SetAlbumOfReturningPlayer() {
    ArtistCollectionManager* album = ArtistCollectionManager::Instance();
    if (!album || album->IsTutorialDone()) return;
    album->SetIsAnnouncePopupShown(true);
    album->SetIsTutorialDone(true);
}

bool IsHomeCalm() { return engine::IsActiveInWorld("UGUI_Home") && !SceneManager::HasPopup(); }

void Home(std::span<const std::string>) {
    constexpr int kCalmFrames = 30;
    SetPreferencesOfReturningPlayer();
    engine::ScriptWaitsUntil("no calm home", 30, [isProfileSet = false, calmFrames = 0]() mutable {
        if (!isProfileSet && PlayerDataService::Instance().IsInit()) {
            SetProfileOfReturningPlayer(PlayerDataService::Instance().GetPlayerData());
            SetPreferencesOfReturningPlayer();  // once more, as this configuration means them
            isProfileSet = true;
        }
        SetAlbumOfReturningPlayer();
        SongSpinStateController::HasAutoOpened() = true;
        calmFrames = IsHomeCalm() ? calmFrames + 1 : 0;
        return calmFrames >= kCalmFrames;
    });
}
AT_LOAD(engine::AddScriptCommand("home", &Home));

}  // namespace
}  // namespace game
