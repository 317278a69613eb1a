#include "game/songs/play/SongPlayService.h"

#include "game/app/SceneManager.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/screens/Scenes.h"
#include "game/songlists/SongVideoUnlock.h"
#include "game/songs/play/PlayRoad.h"
#include "game/songs/play/StartPlay.h"
#include "game/ui/views/SV_Root.h"

namespace game {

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
    PlayRoad::AfterApproval(*song, [song, tempPos, fromLocation] { OnSongPlayHelper(song, tempPos, fromLocation); });
}

void SongPlayService::OnSongPlayHelper(const SongPtr& song, int tempPos, std::string fromLocation) {
    MessageBus::Announce({MessageBusType::ReleaseGameplayCore, {}});
    PlayRoad::SetLocation(tempPos);
    if (fromLocation.empty()) fromLocation = GetSongPlayLocation();
    StartPlay(song, {.from = std::move(fromLocation), .after = [song] { PlayRoad::LogClick(*song); }});
}

std::string SongPlayService::GetSongPlayLocation() {
    const Scenes scene = SceneManager::CurrentScene();
    return scene == Scenes::ResultUI ? "recommended_result" : scene == Scenes::MergeSceneUI_3 ? "home" : "";
}

}  // namespace game
