#include "game/songs/play/SongPlayService.h"

#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/screens/Scenes.h"
#include "game/player/GamePlayMode.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/records/PlayerSongModel.h"
#include "game/songlists/SongVideoUnlock.h"
#include "game/songs/play/PlayRoad.h"
#include "game/ui/views/SV_Root.h"

namespace game {
namespace {

// In the tutorial the song that the player picks becomes the player's.
void GiveFreeSong(const ConfigSongDataItem& song) {
    const auto& flow = ConfigManager::Instance().GameConfigsFrb().TutorialFlow;
    if (!flow || !flow->freeRecmd || GlobalService::Instance().cacheIsTutorialDone) return;
    if (!Singleton::FeatureConfig().FreeSongTutorial.IsEnabled()) return;
    PlayerDataService::Instance().GetPlayerData().SetSongData(song, false, UNLOCK_METHOD::FREE_TUTORIAL);
}

}  // namespace

void SongPlayService::CheckPlaySongDirectly(const SongPtr& song, int tempPos, const std::string& fromLocation,
                                            BeforePlay onBeforeSongPlay) {
    if (onBeforeSongPlay) onBeforeSongPlay(song);
    if (!PlayRoad::HasDifficultyChoice(*song))
        return PlaySong(song, tempPos, fromLocation, std::move(onBeforeSongPlay));
    SV_Root::Instance().Close();
    PlayRoad::OpenDifficultyChooser(song, tempPos, [tempPos, fromLocation, onBeforeSongPlay](const SongPtr& chosen) {
        SongPlayService().PlaySong(chosen, tempPos, fromLocation, onBeforeSongPlay);
    });
}

void SongPlayService::PlaySong(const SongPtr& song, int tempPos, const std::string& fromLocation,
                               BeforePlay onBeforeSongPlay) {
    SV_Root::Instance().Close();
    if (onBeforeSongPlay) onBeforeSongPlay(song);
    if (PlayRoad::NeedsVideo(*song)) {
        const auto play = [tempPos, fromLocation](const SongPtr& opened) { OnSongPlay(opened, tempPos, fromLocation); };
        return SongVideoUnlock::Instance().Ask({.song = song, .placement = fromLocation, .play = play});
    }
    OnSongPlay(song, tempPos, fromLocation);
}

void SongPlayService::OnSongPlay(const SongPtr& song, int tempPos, const std::string& fromLocation) {
    if (!PlayRoad::NeedsApproval()) return OnSongPlayHelper(song, tempPos, fromLocation);
    PlayRoad::OpenApproval(*song, [song, tempPos, fromLocation] { OnSongPlayHelper(song, tempPos, fromLocation); });
}

void SongPlayService::OnSongPlayHelper(const SongPtr& song, int tempPos, std::string fromLocation) {
    GiveFreeSong(*song);
    MessageBus::Announce({MessageBusType::ReleaseGameplayCore, {}});
    GlobalService& session = GlobalService::Instance();
    if (PlayerDataService::Instance().IsTutorialDone()) {
        session.detailedSongLocation = session.GetDetailSongLoc(tempPos, "");
    }
    if (fromLocation.empty()) fromLocation = GetSongPlayLocation();
    session.SetSongToPlay(song, song->ActionPhase, GAME_PLAY_MODE::NORMAL, fromLocation);
    PlayRoad::LogClick(*song);
    SceneManager::SetSmoothChangeToMainGame();
}

std::string SongPlayService::GetSongPlayLocation() {
    const Scenes scene = SceneManager::CurrentScene();
    return scene == Scenes::ResultUI ? "recommended_result" : scene == Scenes::MergeSceneUI_3 ? "home" : "";
}

}  // namespace game
