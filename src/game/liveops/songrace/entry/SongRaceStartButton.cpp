#include "game/liveops/songrace/entry/SongRaceStartButton.h"

#include "engine/ui/widgets/Button.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/composition/SceneSignals.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/songrace/SongRaceService.h"
#include "game/liveops/songrace/SongRaceSignals.h"
#include "game/player/GlobalService.h"
#include "game/result/ResultSceneController.h"
#include "game/result/list/ResultSuggestSong.h"
#include "game/songlists/SongVideoUnlock.h"
#include "game/songlists/suggestions/PlayOrder.h"
#include "game/songlists/suggestions/QuickPlay.h"
#include "game/songs/filters/SongFilterStrategies.h"
#include "game/songs/play/StartPlay.h"
#include "game/songs/unlock/SongUnlockRule.h"
#include "game/songs/unlock/SongUtilities.h"
#include "game/ui/states/VisualState.h"

namespace game {
namespace {

bool IsResultScene() { return SceneManager::CurrentScene() == Scenes::ResultUI; }

bool IsSongLocked(const ConfigSongDataItem& song) {
    return static_cast<UnlockKind>(song.levelUnlock) == UnlockKind::Video && !SongUtilities::IsSongUnlock(song);
}

}  // namespace

void SongRaceStartButton::Construct(SongRaceService* songRaceService, SignalBus* signalBus) {
    service_ = songRaceService;
    signalBus_ = signalBus;
}

void SongRaceStartButton::OnEnabled() {
    Listen(*_button, _button->clicked, {this, &SongRaceStartButton::OnStartButtonClicked});
    Listen<SongRaceEndEvent>(signalBus_, {*this, [this](const auto&) { Refresh(); }});
    Listen<ResultNextSongSignal>(signalBus_, {*this, [this](const auto&) { Refresh(); }});
    Refresh();
}

bool SongRaceStartButton::IsEventOver() const { return service_ && !service_->IsEventStarted(); }

void SongRaceStartButton::Refresh() {
    _button->SetInteractable(!IsEventOver());
    const SongPtr song = GetCurrentSong();
    if (_visualState) _visualState->SetState(song && IsSongLocked(*song) ? STATE_PLAY_WITH_ADS : STATE_PLAY);
}

// ---------------------------------------------------------------- which song
SongRaceStartButton::SongPtr SongRaceStartButton::GetCurrentSong() {
    return IsResultScene() ? GetResultNextSong() : GetSongToPlay();
}

// The player may have opened another card since the list was built.
SongRaceStartButton::SongPtr SongRaceStartButton::GetResultNextSong() const {
    const ResultSceneController* result = ResultSceneController::Instance();
    if (const SongPtr song = result ? result->suggestSong->GetFirstSongInList() : nullptr) return song;
    return service_ ? service_->GetResultNextSong() : nullptr;
}

SongRaceStartButton::SongPtr SongRaceStartButton::GetSongToPlay() {
    if (!songFilterStrategy_) {
        if (Singleton::FeatureConfig().QuickPlayButton.IsEnabled())
            songFilterStrategy_ = std::make_shared<QuickPlaySongFilterStrategy>();
        else songFilterStrategy_ = std::make_shared<DefaultSongFilterStrategy>();
    }
    SongFilterContext context;
    context.Key = SONG_FILTER_KEY;
    return FirstInReach(InPlayOrder(songFilterStrategy_->GetSongConfigs(context)));
}

// ---------------------------------------------------------------- playing it
void SongRaceStartButton::OnStartButtonClicked() {
    const SongPtr song = IsEventOver() ? nullptr : GetCurrentSong();
    if (!song) return;
    if (!IsSongLocked(*song)) return PlaySong(song, false);
    const auto play = [this](const SongPtr& opened) { PlaySong(opened, true); };
    SongVideoUnlock::Instance().Ask({.song = song, .fromScene = AD_UNLOCK_FROM, .play = {*this, play}});
}

void SongRaceStartButton::PlaySong(const SongPtr& song, bool withAds) {
    GlobalService& session = GlobalService::Instance();
    session.detailedSongLocation = session.GetDetailSongLoc(1, "");
    const bool isQuickPlay = Singleton::FeatureConfig().QuickPlayButton.IsEnabled();
    if (isQuickPlay) session.CurrentSongPlayType = withAds ? "play_ad_home" : "play_home";
    AnalyticsHelper::LogSongClick(*song, "normal");
    _onBeforeStartPlaying();
    StartPlay(song, {.playType = isQuickPlay ? session.CurrentSongPlayType : ""});
}

}  // namespace game
