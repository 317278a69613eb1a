// Players who finish the song of the day with three stars may keep it if they watch a video.
#include "game/ads/AdHelper.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/result/ResultSceneController.h"
#include "game/songs/Stars.h"
#include "game/songs/unlock/SongUtilities.h"

namespace game {

void ResultSceneController::CheckSOTD() {
    GlobalService& session = GlobalService::Instance();
    const SongPtr song = session.CurrentSongPlay();
    const auto record = song ? PlayerDataService::Instance().GetSongData(song.get()) : nullptr;
    const bool isOffered = record && session.IsSongOfTheDay(song->zrmID, song->id) &&
                           !SongUtilities::IsOwnedByPlayer(*song) && record->star >= kStars;
    sotdDataItem_ = isOffered ? song : nullptr;
    if (sotdBanner) sotdBanner->SetActive(isOffered);
    if (isOffered) AnalyticsHelper::LogEventWithAccummulatedUpdate("sotd_banner_impression", {});
}

void ResultSceneController::ButtonSOTD_OnClick() {
    if (!sotdDataItem_ || isChangeScene_) return;
    AdHelper::UnlockSongsWithVideo(sotdDataItem_, "SongListUnlockSongWithVideo", AdHelper::SOTDBannerPlacement);
    AnalyticsHelper::LogEventWithAccummulatedUpdate("sotd_banner_click", {{"unlock_type", "ad"}});
}

void ResultSceneController::UnlockSOTDByAd(const Message&) {
    if (!sotdDataItem_ || !GlobalService::Instance().isWatchAdSOTD) return;
    PlayerDataService& player = PlayerDataService::Instance();
    player.GetPlayerData().SetUnlockMethod(sotdDataItem_.get(), UNLOCK_METHOD::REWARD_AD);
    player.ForceSave(true);
    // Puts the cover into the cache, or the genre's when the song has none.
    SongUtilities::LoadSquareCoverAsync(sotdDataItem_);
    AnalyticsHelper::LogEventWithAccummulatedUpdate("sotd_banner_success", {});
    CheckSOTD();
}

}  // namespace game
