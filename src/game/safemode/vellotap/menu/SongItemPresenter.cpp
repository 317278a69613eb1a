#include "game/safemode/vellotap/menu/SongItemPresenter.h"

#include "game/safemode/vellotap/audio/AudioManager.h"
#include "game/safemode/vellotap/audio/MusicPlayer.h"
#include "game/safemode/vellotap/audio/SFXNameConfig.h"
#include "game/safemode/vellotap/data/GlobalConfig.h"
#include "game/safemode/vellotap/data/VellotapCounter.h"
#include "game/safemode/vellotap/menu/PopupLoading.h"
#include "game/safemode/vellotap/menu/PopupNoInternet.h"
#include "game/safemode/vellotap/menu/SongStart.h"
#include "game/safemode/vellotap/popups/UISupport.h"
#include "game/safemode/vellotap/start/SceneLoader.h"
#include "game/songs/SongTitle.h"

namespace game::vellotap {

void SongItemPresenter::Bind() {
    _view->SetTitle(TitleNamed(_model->Title));
    _view->SetArtist(ArtistNamed(_model->Artist));
    _view->SetDifficultImage(_model->Difficulty);
    _view->SetLight(_model->Id);
    _view->SetCoverImage(_model->UrlSongCover);
    _view->SetSongUnlock(NeedsVideo(*_model));
    // The song that is heard keeps its presenter, whichever card shows it now. The card's buttons keep this one alive.
    const auto& heard = GlobalConfig::Instance().songItemPresenter;
    const bool isHeard = heard && heard->_model->Id == _model->Id;
    if (heard && heard->_view == _view) heard->_view = nullptr;
    if (isHeard) heard->_view = _view;
    const auto self = isHeard ? heard : shared_from_this();
    _view->SetPlayButtonListener([self] { self->OnPlayClicked(); });
    _view->SetPlayWithAdsButtonListener([self] { self->OnPlayWithAdsClicked(); });
    _view->SetPreviewButtonListener([self] { self->OnPreviewClicked(); });

    _view->SetPreviewImage(!isHeard                   ? StatePreview::Play
                           : heard->_isPlayingPreview ? StatePreview::Playing
                                                      : StatePreview::Loading);
}

// ---------------------------------------------------------------- play
void SongItemPresenter::OnPlayClicked() {
    if (!RequireInternet()) return;
    PressPlay();
    _view->PlayTapEffect();
    VellotapCounter::Instance().reward = Reward::none;
    LoadSongAndMidi();
}

void SongItemPresenter::OnPlayWithAdsClicked() {
    if (!RequireInternet()) return;
    PressPlay();
    _view->PlayTapEffect();
    VellotapCounter::Instance().reward = Reward::song_unlock;
    VellotapCounter::Instance().currentAdContext = AdContext::Unlock;
    PlayAfterVideo();
}
// No video is shown: the song opens at once.
engine::Task<> SongItemPresenter::PlayAfterVideo() {
    const auto self = shared_from_this();
    const int changes = SceneLoader::Changes();
    const auto popup = co_await UISupport::CreatePopup<PopupLoading>("Popups", UISupport::PopupParent());
    if (popup) popup->Close();
    VellotapCounter::Instance().currentAdContext = AdContext::None;
    if (changes == SceneLoader::Changes()) LoadSongAndMidi();
}

void SongItemPresenter::LoadSongAndMidi() {
    if (const auto heard = std::exchange(GlobalConfig::Instance().songItemPresenter, nullptr)) {
        heard->StopLoading();
        heard->_isPlayingPreview = false;
        if (heard->_view) heard->_view->SetPreviewImage(StatePreview::Play);
    }
    VellotapCounter::Instance().song_play_type = SceneLoader::IsOpen(SafeModeSceneName::SafeMode_Vellotap_Result)
                                                     ? SongPlayType::recommended_result
                                                     : SongPlayType::home;
    StartSong(_model);
}

// ---------------------------------------------------------------- preview
void SongItemPresenter::OnPreviewClicked() {
    AudioManager::Instance().PlaySFXByName(SFXNameConfig::Default::DEMO_SONG_TAP);
    _stopRequested = false;
    std::shared_ptr<SongItemPresenter>& heard = GlobalConfig::Instance().songItemPresenter;
    if (heard && heard->_model->Id != _model->Id) {
        heard->StopLoading();
        heard->OnPausePreview();
        heard->_isPlayingPreview = false;
        heard = nullptr;
    }
    if (std::exchange(_isPlayingPreview, false)) {
        OnPausePreview();
        heard = nullptr;
        MusicPlayer::Instance().PlayBackgroundMusic();
        return;
    }
    if (heard) return;  // its preview is loading
    heard = shared_from_this();
    _view->SetPreviewImage(StatePreview::Loading);
    LoadPreview();
}

engine::Task<> SongItemPresenter::LoadPreview() {
    const auto self = shared_from_this();
    const engine::Task<bool> loading = MusicPlayer::Instance().LoadMp3FromUrlAsync(_model->UrlPreview);
    while (!loading.Done() && !_stopRequested) co_await engine::NextFrame();
    if (_stopRequested) co_return;
    if (loading.Failed() || !loading.Result()) {
        if (auto* config = GlobalConfig::GetInstance(false); config && config->songItemPresenter == self)
            config->songItemPresenter = nullptr;
        if (_view) _view->SetPreviewImage(StatePreview::Play);
        co_return;
    }
    _isPlayingPreview = true;
    if (_view) _view->SetPreviewImage(StatePreview::Playing);
    MusicPlayer::Instance().PlayMusic(false, true, 1, 1);
}

void SongItemPresenter::OnPausePreview() {
    MusicPlayer::Instance().PauseMusic(1);
    if (_view) _view->SetPreviewImage(StatePreview::Play);
}

}  // namespace game::vellotap
