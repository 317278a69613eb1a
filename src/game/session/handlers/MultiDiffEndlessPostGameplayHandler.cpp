/*
 * Adds harder versions of the song to the endless play. When a round has been stored, enough stars
 * in the easiest version unlock the harder ones. The question also gets a callback that settles
 * the current play and starts the chosen version as a new one.
 */
#include "game/session/handlers/MultiDiffEndlessPostGameplayHandler.h"

#include "game/analytics/AnalyticsHelper.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/player/GlobalService.h"
#include "game/result/PlaySettlement.h"
#include "game/songlists/card/SongCardUGUI.h"
#include "game/songs/Stars.h"
#include "game/songs/play/StartPlay.h"

namespace game {
namespace {

constexpr int kAll = 99;

}  // namespace

void MultiDiffEndlessPostGameplayHandler::ProcessResult(GamePlayCore& core) {
    EndlessPostGameplayHandler::ProcessResult(core);
    const SongPtr song = GlobalService::Instance().CurrentSongPlay();
    // Both are needed: kStars stars in a harder version, or fewer in the easiest, unlock nothing.
    if (StarsOfPlay() < kStars || !song->IsEasiestDifficulty()) return;
    for (const SongPtr& harder : song->GetHarderDifficulties(kAll)) {
        // Results are processed more than once in a play, so versions that are already open are
        // skipped, which keeps the unlock and its analytics event from repeating.
        if (SongCardUGUI::CheckSongUnlock(*harder)) continue;
        SongCardUGUI::UnlockSong(*harder);
        AnalyticsHelper::LogNormalAnalytic("multi_diff_song_unlock", "play_easiest_diff", harder->IdToString());
    }
}

EndlessPostGameplayHandler::PlaySong MultiDiffEndlessPostGameplayHandler::GetMultiDiffCallback() {
    // The base returns an empty delegate here; a filled one is what lets a chosen version be
    // played.
    return {this, &MultiDiffEndlessPostGameplayHandler::PlayMultiDiff};
}

// The scene stack begins the play scene anew by itself, as one play follows another.
void MultiDiffEndlessPostGameplayHandler::PlayMultiDiff(const SongPtr& song) const {
    SettlePlay(&scope_);  // no result will show it
    const auto before = [] {
        GlobalService& global = GlobalService::Instance();
        global.detailedSongLocation = global.GetDetailSongLoc(1, "");
    };
    // Holds the song by value, so it stays alive until the callback runs and nothing of this
    // handler is needed by then.
    const auto after = [song] {
        AnalyticsHelper::LogSongEndlessMode(*song, "multi_diff", "multi_diff");
        AnalyticsHelper::LogSongClick(*song, "multi_diff");
    };
    StartPlay(song, {.from = "song_end",
                     .playType = "endless",
                     .transition = PlayTransition::Cover,
                     .before = before,
                     .after = after});
}

}  // namespace game
