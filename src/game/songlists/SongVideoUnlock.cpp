#include "game/songlists/SongVideoUnlock.h"

#include "game/ads/AdHelper.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataModel.h"
#include "game/player/PlayerDataService.h"
#include "game/player/records/SyncLocalData.h"
#include "game/songlists/card/SongCardUGUI.h"
#include "game/songs/unlock/SongUtilities.h"

namespace game {

using namespace engine;

void SongVideoUnlock::OnCreated() {
    MessageBus::Instance().Subscribe(MessageBusType::UnlockSongWithVideo, {this, &SongVideoUnlock::OnVideoWatched});
}

void SongVideoUnlock::Ask(Request request) {
    pending_ = request;
    AdHelper::UnlockSongsWithVideo(request.song, request.fromScene, request.placement);
}

void SongVideoUnlock::OnVideoWatched(const Message&) {
    const Request request = std::exchange(pending_, {});
    const SongPtr& song = request.song;
    const auto& [id, contentId] = AdHelper::songIdToUnlock();
    if (!song || song->id != id || (id < 1 && song->zrmID != contentId)) return;
    // The video was watched for the offer to keep the song of the day.
    if (GlobalService::Instance().isWatchAdSOTD) return;

    PlayerDataModel& player = PlayerDataService::Instance().GetPlayerData();
    const int watched = player.SyncLocalData().CountVideoAdsSongUnlock()->SetVideoWatched(song->id);
    if (!SongUtilities::IsOwnedByPlayer(*song)) SongCardUGUI::UnlockSong(*song);
    if (request.unlockMethod) player.SetUnlockMethod(song.get(), *request.unlockMethod);
    PlayerDataService::Instance().ForceSave(true);
    if (song->IsSubSong) AnalyticsHelper::LogNormalAnalytic("multi_diff_song_unlock", "ads", song->IdToString());

    OnUnlocked(song);
    if (watched < song->totalVideoUnlock) return;
    AdHelper::AfterAd([request] {
        if (request.play) request.play(request.song);
    });
}

}  // namespace game
