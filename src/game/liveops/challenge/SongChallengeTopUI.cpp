#include "game/liveops/challenge/SongChallengeTopUI.h"

#include "engine/base/text/Format.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/kit/container/Container.h"
#include "game/liveops/challenge/SongChallengeController.h"
#include "game/songlists/SongCover.h"
#include "game/songlists/SongVideoUnlock.h"
#include "game/songlists/card/SongCardUGUI.h"
#include "game/songlists/difficulty/DifficultyTag.h"
#include "game/songlists/stars/StarGroupUI.h"
#include "game/songs/SongTitle.h"
#include "game/songs/play/PlayRoad.h"
#include "game/songs/play/StartPlay.h"
#include "game/songs/unlock/SongUtilities.h"

namespace game {

void SongChallengeTopUI::Init(SongPtr song, const ISongModel& best) {
    constexpr int kLargestScore = 9'999'999;
    song_ = std::move(song);
    Owner().SetActive(song_ != nullptr);
    if (!song_) return;
    const int bestScore = best.Score();
    _cover->Show(song_);
    difficulty->Initialize(song_);
    stars->SetupStarIcons(best.Star(), best.Crown(), song_->difficulty);
    _songName->text = TitleOf(*song_);
    _artistName->text = ArtistOf(*song_);
    _highScore->text =
        bestScore > 0 ? engine::Format("<sprite name=cup> {0:N0}", std::min(bestScore, kLargestScore)) : "";
    _playButtonVS->SetState(SongUtilities::IsSongUnlock(*song_) ? 0 : 1);
}

float SongChallengeTopUI::OnScroll(float distance) {
    const float seen = std::clamp(1 - distance / _scrollEffectDistance, 0.f, 1.f);
    const float scale = std::lerp(_effectFinalScale, 1.f, seen);
    _canvasGroup->alpha = seen;
    _canvasGroup->blocksTouches = seen > 0.5f;
    Owner().SetLocalScale({scale, scale, 1});
    return seen;
}

void SongChallengeTopUI::OnPlayButtonClick() {
    AnalyticsHelper::LogNormalAnalytic("button_click", "id", std::string("song_challenge_main_cta"));
    if (SongUtilities::IsSongUnlock(*song_)) Play(song_);
    else
        SongVideoUnlock::Instance().Ask(
            {.song = song_, .placement = "song_challenge", .play = {this, &SongChallengeTopUI::Play}});
}

void SongChallengeTopUI::Play(const SongPtr& song) {
    StartPlay(song, {.mode = GAME_PLAY_MODE::SONG_CHALLENGE,
                     .from = SongChallengeController::kLocation,
                     .transition = PlayTransition::Cover,
                     .after = [song] { PlayRoad::LogClick(*song); }});
}

}  // namespace game
