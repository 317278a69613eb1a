#include "game/tutorial/welcome/WayToPlay.h"

#include "engine/files/Preferences.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/config/remote/PlaySettings.h"
#include "game/home/SmoothSwichScene.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/songlists/StoragePermission.h"
#include "game/songs/play/StartPlay.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {

using namespace engine;

TutorialFlowConfig WayToPlay::Flow() {
    const auto& flow = ConfigManager::Instance().GameConfigsFrb().TutorialFlow;
    return flow ? *flow : TutorialFlowConfig();
}

// The songs to learn with are the ordinary ones where the build has no list of them.
SongList WayToPlay::Songs(bool toLearnWith) {
    const ConfigManager& tables = ConfigManager::Instance();
    if (toLearnWith && tables.configTutorialSongData && !tables.configTutorialSongData->isEmpty())
        return tables.configTutorialSongData->records;
    return tables.configSongData() ? tables.configSongData()->records : SongList();
}

SongPtr WayToPlay::FirstSong(bool toLearnWith) {
    const SongList songs = Songs(toLearnWith);
    return songs.empty() ? nullptr : songs.front();
}

void WayToPlay::Welcome() {
    AnalyticsHelper::LogOnBoarding("Wellcome Scene");
    SmoothSwichScene::Instance().Show(false, 0.2f);
}

void WayToPlay::Open(const SongPtr& song, std::string theme) {
    StartPlay(song, {.theme = std::move(theme), .transition = PlayTransition::None});
}

void WayToPlay::Log(const char* step) const {
    if (reports_ == Reports::Everybody || GlobalService::IsNewUser())
        AnalyticsHelper::LogNormalAnalytic(step, "from", from_);
}

void WayToPlay::Press(const Component& owner, std::function<void()> play) {
    if (!std::exchange(canPlay_, false)) return;
    Log("FN Tutorial Play Click");
    const auto isPermitted = std::make_shared<bool>(false);
    AfterStoragePermission({owner, [=, this] {
                                *isPermitted = true;
                                Log("FN Permission End");
                                AnalyticsHelper::LogOnBoarding("Play Song");
                                ThePreferences().SetInt(" onboading", 1);
                                ThePreferences().Save();
                                play();
                            }});
    if (!*isPermitted) Log("FN Permission Start");
}

void WayToPlay::Arrive() const {
    GlobalService::Instance().onBoardingStep = true;
    Log("FN Tutorial Call Move GP");
}

}  // namespace game
