#include "game/safemode/vellotap/menu/HomeManager.h"

#include "game/safemode/vellotap/audio/MusicPlayer.h"
#include "game/safemode/vellotap/data/GlobalConfig.h"
#include "game/safemode/vellotap/data/VellotapCounter.h"
#include "game/safemode/vellotap/menu/PopupNoInternet.h"
#include "game/safemode/vellotap/start/SceneLoader.h"

namespace game::vellotap {

void HomeManager::OnCreated() { GlobalConfig::Instance().songItemPresenter = nullptr; }  // before the cards are filled

void HomeManager::OnFirstFrame() {
    MusicPlayer::Instance().PlayBackgroundMusic();
    VellotapCounter::Instance().song_play_type = SongPlayType::home;
    RequireInternet();
}

void HomeManager::Leave() {
    MusicPlayer::Instance().PauseMusic(1);
    SceneLoader::LoadScene(SafeModeSceneName::SafeMode_GameSelection, StateLoading::Loading);
}

}  // namespace game::vellotap
