#include "game/safemode/vellotap/menu/PopupResult.h"

#include "engine/host/Device.h"
#include "game/safemode/vellotap/audio/AudioManager.h"
#include "game/safemode/vellotap/audio/MusicPlayer.h"
#include "game/safemode/vellotap/audio/SFXNameConfig.h"
#include "game/safemode/vellotap/data/CoreData.h"
#include "game/safemode/vellotap/data/GlobalConfig.h"
#include "game/safemode/vellotap/data/VellotapCounter.h"
#include "game/safemode/vellotap/menu/PopupLoading.h"
#include "game/safemode/vellotap/menu/PopupNoInternet.h"
#include "game/safemode/vellotap/menu/SongStart.h"
#include "game/safemode/vellotap/play/ScoreModel.h"
#include "game/safemode/vellotap/popups/UISupport.h"
#include "game/safemode/vellotap/start/SceneLoader.h"
#include "game/songs/SongTitle.h"
#include "game/ui/LocalizationData.h"

namespace game::vellotap {

void PopupResult::OnFirstFrame() {
    _btnRePlay->clicked += {this, &PopupResult::OnClickRePlay};
    _btnBack->clicked += {this, &PopupResult::OnClickBack};
    _btnContinue->clicked += {this, &PopupResult::OnClickContinue};
}
void PopupResult::OnEnabled() {
    GlobalConfig& config = GlobalConfig::Instance();
    config.songItemPresenter = nullptr;
    SetData(config.scoreModel ? *config.scoreModel : ScoreModel(), config.isWin);
    RequireInternet();
}

void PopupResult::SetData(const ScoreModel& scoreModel, bool isWin) {
    PlayerData& player = ThePlayer();
    _btnRePlay->Owner().SetActive(player.IsDoneTutorial);
    // The lesson leads on to a song; without a network none can be had.
    const bool isOffline = engine::TheDevice().network == engine::Network::None;
    _btnBack->Owner().SetActive(player.IsDoneTutorial || isOffline);
    GetSongListSuggest();  // the lesson is followed by other songs
    player.IsDoneTutorial = true;
    CoreData::instanceSafe().SaveAllData(true);

    skeletonGraphic->clip = isWin ? "win" : "lose";  // Play alone would be lost on a figure that is not enabled yet
    skeletonGraphic->Play(skeletonGraphic->clip, true);
    if (isWin) MusicPlayer::Instance().PlayMusicWin();
    else MusicPlayer::Instance().PlayMusicLose();
    const SongRef song = SongListManager::songDataCurrent();
    SetSongName(song ? TitleNamed(song->Title) : LocalizationData::Get("vellotap.lesson"));
    SetScore(std::to_string(scoreModel.Score));
    SetCombo(LocalizationData::Fill("vellotap.combo", {{"{0}", scoreModel.ComboMax}}));
    _accuracyResult->ShowResults(scoreModel.PerfectCount, scoreModel.GreatCount, scoreModel.GoodCount,
                                 scoreModel.MissCount);
}

void PopupResult::GetSongListSuggest() {
    const PlayerData& player = ThePlayer();
    SongListManager::Songs ads, open, played;
    if (SongListManager::SongList()) {
        for (const SongRef& song : *SongListManager::SongList()) {
            if (player.HasPlayed(song->Id)) played.push_back(song);
            else if (song->LevelUnlock == -1) ads.push_back(song);
            else if (song->LevelUnlock == 1) open.push_back(song);
        }
    }
    if (const auto now = std::ranges::find(played, SongListManager::songDataCurrent()); now != played.end())
        std::ranges::rotate(played, now + 1);  // round and round
    _songListSuggest.clear();
    for (const auto* group :
         player.IsDoneTutorial ? std::array{&ads, &open, &played} : std::array{&open, &played, &ads})
        _songListSuggest.insert(_songListSuggest.end(), group->begin(), group->end());
    _songListUI->UpdateSongList(_songListSuggest);
    const bool hasNext = !_songListSuggest.empty();
    _btnContinue->Owner().SetActive(hasNext);
    _iconAdsContinue->SetActive(hasNext && NeedsVideo(*_songListSuggest.front()));
}

// ---------------------------------------------------------------- buttons
void PopupResult::LoadSongData(const SongRef& songData) { StartSong(songData); }

void PopupResult::OnClickRePlay() {
    const SongRef song = SongListManager::songDataCurrent();
    if (!song) return;
    PressPlay();
    VellotapCounter::Instance().song_play_type = SongPlayType::replay;
    LoadSongData(song);
}
void PopupResult::OnClickBack() {
    AudioManager::Instance().PlaySFXByName(SFXNameConfig::Default::TAP_A);
    SceneLoader::LoadScene(SafeModeSceneName::SafeMode_Vellotap_Home, StateLoading::Loading);
}

void PopupResult::OnClickContinue() {
    if (!RequireInternet()) return;
    VellotapCounter& counter = VellotapCounter::Instance();
    counter.song_session_id = NewGuid();
    counter.song_play_type = SongPlayType::recommended_result;
    MusicPlayer::Instance().PauseMusic(1);
    AudioManager::Instance().PlaySFXByName(SFXNameConfig::Default::TAP_A);
    if (_songListSuggest.empty()) return;
    const SongRef next = _songListSuggest.front();
    if (next->LevelUnlock == 1 || ThePlayer().HasPlayed(next->Id)) return LoadSongData(next);
    counter.reward = Reward::song_unlock;
    counter.currentAdContext = AdContext::Unlock;
    PlayAfterVideo(next);
}
// No video is shown: the song opens at once.
engine::Task<> PopupResult::PlayAfterVideo(SongRef next) {
    const int changes = SceneLoader::Changes();
    const auto popup = co_await UISupport::CreatePopup<PopupLoading>("Popups", UISupport::PopupParent());
    if (popup) popup->Close();
    if (changes == SceneLoader::Changes()) LoadSongData(next);
}

}  // namespace game::vellotap
