#include "game/analytics/AnalyticsHelper.h"
#include "game/songlists/card/SongCardUGUI.h"

#include "engine/files/Preferences.h"
#include "game/home/list/SongCardFileSelection.h"
#include "game/player/PlayerDataService.h"
#include "game/player/records/PlayerSongModel.h"
#include "game/songlists/SongVideoUnlock.h"
#include "game/songlists/card/SongCardButtons.h"
#include "game/songlists/card/SongCardPlayButtonAdapter.h"
#include "game/songlists/card/TutorialSongCardUGUI.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/play/PlayRoad.h"
#include "game/songs/play/SongPlayService.h"
#include "game/songs/play/StartPlay.h"
#include "game/songs/unlock/SongUtilities.h"
#include "game/ui/views/SVTypes.h"
#include "game/ui/views/SV_Root.h"

namespace game {

using namespace engine;

namespace {

void CloseAllViews() {
    for (const TypeView kind : {TypeView::POPUP, TypeView::OVERLAY, TypeView::SCREEN})
        SV_Root::Instance().CloseAllView(kind);
}

}  // namespace

bool SongCardUGUI::CheckSongUnlock(const ConfigSongDataItem& song) { return SongUtilities::IsSongUnlock(song); }

void SongCardUGUI::UnlockSong(const ConfigSongDataItem& song) {
    PlayerDataService& player = PlayerDataService::Instance();
    if (!SongUtilities::IsOwnedByPlayer(song)) player.GetPlayerData().SetSongData(song, true, UNLOCK_METHOD::NORMAL);
    player.ForceSave(true);
}

void SongCardUGUI::OnBtnUnlockLevel() {
    CheckPlaySongDirectly({*this, [this](const SongPtr& song) {
                               if (!Owner().Get<TutorialSongCardUGUI>() &&
                                   ThePreferences().Int("RESULT_UI_AFTER_ONBOARDING") == 0) {
                                   AnalyticsHelper::LogSongNextOnboarding(*song);
                               }
                               if (callBefore) callBefore(song);
                           }});
}

void SongCardUGUI::OnBtnUnlockAds() {
    if (interactable_) CheckPlaySongDirectly();
}

void SongCardUGUI::CheckPlaySongDirectly(SongAction onBeforeSongPlay) {
    const SongPtr song = song_;
    if (!song) return;
    if (onBeforeSongPlay) onBeforeSongPlay(song);
    onBeforeSongPlayByDirectly_ = std::move(onBeforeSongPlay);
    if (!PlayRoad::HasDifficultyChoice(*song)) return PlaySong(song);
    CloseAllViews();
    PlayRoad::OpenDifficultyChooser(song, tempPos, {*this, [this](const SongPtr& chosen) { PlaySong(chosen); }});
}

void SongCardUGUI::PlaySong(SongPtr song) {
    const SongPtr shown = song ? std::exchange(song_, song) : song_;
    if (!song_) return;
    song_->IsQuickPlayed = false;
    CloseAllViews();
    if (onBeforeSongPlayByDirectly_) onBeforeSongPlayByDirectly_(song_);
    if (!PlayRoad::NeedsVideo(*song_)) return OnSongPlay();
    OnBtnLockAds();
    if (shown) song_ = shown;  // if the video is given up, the card still has the song that it shows
}

void SongCardUGUI::OnBtnLockAds() {
    if (OnBeforeSongPlay) OnBeforeSongPlay(song_);
    const auto play = [this](const SongPtr& unlocked) {
        song_ = unlocked;  // the list may have given the card another song during the video
        OnSongPlay();
    };
    SongVideoUnlock::Instance().Ask({.song = song_, .placement = from, .play = {*this, play}});
}

void SongCardUGUI::OnSongPlay() {
    const SongPtr song = song_;
    if (OnBeforeSongPlay) OnBeforeSongPlay(song);
    PlayRoad::AfterApproval(*song, [card = Ref(*this), song] {
        if (!card) return;
        if (PlayRoad::NeedsApproval() && card->callBefore) card->callBefore(song);
        card->OnSongPlayHelper(song);
    });
}

void SongCardUGUI::OnSongPlayHelper(const SongPtr& song) {
    interactable_ = false;
    if (from.empty()) from = SongPlayService::GetSongPlayLocation();
    const auto after = [card = Ref(*this), song, place = tempPos] {
        PlayRoad::SetLocation(place);
        if (card) card->OnSongPlayClicked(*card, song);
        PlayRoad::LogClick(*song);
    };
    StartPlay(song, {.mode = GamePlayMode, .from = from, .transition = PlayTransition::Cover, .after = after});
    SongCardFileSelection::ChooseFilesOf(Owner());
}

}  // namespace game
