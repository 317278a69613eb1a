#include "game/tutorial/SkipTutorial.h"

#include "engine/base/math/Random.h"
#include "engine/files/Preferences.h"
#include "game/analytics/FeatureTrackers.h"
#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConst.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/records/SyncLocalData.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/ui/views/SV_Root.h"

namespace game {
namespace {

constexpr std::size_t kFirstSongs = 10;

std::vector<std::string>& FirstPlayed() {
    return PlayerDataService::Instance().GetPlayerData().SyncLocalData().songFirstPlayed;
}

SongPtr AnyOf(const SongList& songs) {
    return songs.empty() ? nullptr
                         : songs[static_cast<std::size_t>(engine::TheRandom().Int(0, static_cast<int>(songs.size())))];
}

// The first song: the one that was begun, or else any that it could have been.
SongPtr TutorialSong(const ConfigSongData& main) {
    if (SongPtr begun = FirstPlayed().empty() ? nullptr : main.GetSongDataItemById(0, FirstPlayed().front()))
        return begun;
    const auto& tutorial = ConfigManager::Instance().configTutorialSongData;
    if (tutorial && !tutorial->isEmpty()) return AnyOf(tutorial->records);
    return main.isEmpty() ? nullptr : main.records.front();
}

void Unlock(const ConfigSongDataItem& song, int stars, int score) {
    PlayerDataService& player = PlayerDataService::Instance();
    player.GetPlayerData().UpdateSongDataScore(song.id, 0, stars, score, true, song.zrmID);
    if (std::ranges::count(FirstPlayed(), song.zrmID) == 0) FirstPlayed().push_back(song.zrmID);
    player.AddSongPlayed(song.id, song.zrmID);
    player.ForceSave(true);
}

SongList UnlockTwoSongs() {
    const auto& main = ConfigManager::Instance().configSongData();
    const SongPtr first = main ? TutorialSong(*main) : nullptr;
    if (!first) return {};
    Unlock(*first, 3, 300);
    SongList others = main->records;
    others.resize(std::min(others.size(), kFirstSongs));
    std::erase_if(others, [&](const SongPtr& song) { return song->id == first->id || song->zrmID == first->zrmID; });
    const SongPtr second = AnyOf(others);
    if (!second) return {first};
    Unlock(*second, 0, 0);
    return {first, second};
}

}  // namespace

void SkipTutorial::SkipTutNoMainMenu() {
    const SongList unlockedSongs = UnlockTwoSongs();
    if (auto& flow = ConfigManager::Instance().GameConfigsFrb().TutorialFlow) {
        flow->newSong1m = flow->freeRecmd = flow->genreSelect = false;
        flow->skipTutorial = true;
    }
    GlobalService::Instance().onBoardingStep = true;
    engine::ThePreferences().SetInt(GameConst::IS_NEW_USER, 2);
    engine::ThePreferences().Save();
    PlayerDataService::Instance().ArrangeSongBasedOnData();
    if (unlockedSongs.size() == 2) EventForSkipTutorial::MakeUpEvents(unlockedSongs);
    isSkipped = true;
}

void SkipTutorial::Skip() {
    SkipTutNoMainMenu();
    for (const TypeView type : {TypeView::SCREEN, TypeView::POPUP, TypeView::OVERLAY})
        SV_Root::Instance().CloseAllView(type);
    SceneManager::OpenScene(Scenes::MergeSceneUI_3);
}

SkipTutorial& TheSkipTutorial() {
    static engine::PerRun<SkipTutorial> one;
    return *one;
}

}  // namespace game
