/*
 * Builds the parameters of feature events and hands them to AnalyticsHelper for logging. The shop
 * and perfect line trackers log one event for each call, some with values looked up from the
 * player data or the current scene. Skipping the tutorial instead replays whole lists of events
 * through MakeUp, which logs each one with a given count and then stores that count. For an event
 * that is replayed several times, the last count is therefore the one that stays.
 */
#include "game/analytics/FeatureTrackers.h"

#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/ShopData.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {
namespace {

constexpr const char* kTutorialEvents[] = {"me_start", "me_result", "unique_song_end", "song_end"};
constexpr const char* kSongEvents[] = {"song_unlock",       "song_click", "song_ap",
                                       "unique_song_start", "song_start", "song_result"};
constexpr const char* kOtherEvents[] = {"demographic_survey",
                                        "FN_demographic_survey_end",
                                        "FN_Tutorial_Play_Click",
                                        "FN_Song_15s",
                                        "FN_Song_30s",
                                        "FN_Song_45s",
                                        "FN_Song_60s",
                                        "FN_Song_End_Tutorial",
                                        "home_first_click",
                                        "event_tutorial_preview_button_shown",
                                        "event_tutorial_home_button_shown"};
// Limits how many songs of the table get a made-up impression.
constexpr int kImpressions = 10;

// Logs an event as if it had happened. The counter does not go on, so the next real event has the same count again.
void MakeUp(const char* event, AnalyticsParameters parameters, int count) {
    parameters.Add("accumulated_count", count);
    AnalyticsHelper::LogAnalyticDic(event, std::move(parameters));
    AnalyticsHelper::SetAccummulatedCount(event, count);
}

// The song details shared by the tutorial and song events. Impressions carry only the two ids.
AnalyticsParameters Of(const ConfigSongDataItem& song) {
    return {{"song_id", song.id}, {"song_zrm_id", song.zrmID}, {"song_name", song.songName}};
}

}  // namespace

void CosmeticShopEventTracking::LogBottomClickShopTab() { AnalyticsHelper::LogBottomClickWithAccum("shop"); }
void CosmeticShopEventTracking::LogShopItemPreview(int itemId, int amount) {
    // The same preview can be opened elsewhere, so the player's location decides whether it is
    // logged.
    if (SceneManager::Instance().SceneLocation != SceneLocationForAnalytics::shop) return;
    const auto& items = PlayerDataService::Instance().GetPlayerData().ShopData().shopItemProgress;
    const auto item = std::ranges::find(items, itemId, &ShopItemProgress::itemId);
    // An item without an entry in the player's shop progress is logged with a progress of 0.
    const float progress = item == items.end() ? 0 : static_cast<float>(item->progressAmount);
    AnalyticsHelper::LogNormal("item_preview",
                               {{"cosmetic_id", itemId}, {"unlock_cost", amount}, {"unlock_progress", progress}});
}
void CosmeticShopEventTracking::LogPopupRewardCosmeticShown() {
    AnalyticsHelper::LogNormal("cosmetic_reward_popup_shown");
}
void CosmeticShopEventTracking::LogPopupRewardCosmeticReceived() {
    AnalyticsHelper::LogNormal("cosmetic_reward_popup_received");
}

void PerfectAreaEventTracking::LogPerfectZonePopupShown() { AnalyticsHelper::LogNormal("perfect_zone_popup_shown"); }
void PerfectAreaEventTracking::LogPerfectZonePopupClick(Status status) {
    // Any status other than close is logged as "setting".
    AnalyticsHelper::LogNormal("perfect_zone_popup_click", {{"status", status == Status::close ? "close" : "setting"}});
}
void PerfectAreaEventTracking::LogPerfectZoneMode(Mode mode) {
    // The location is derived from the running scene: a change made during play is logged as
    // "action_phase", and one made in any other scene as "setting".
    const bool isPlaying = SceneManager::CurrentScene() == Scenes::GamePlay;
    AnalyticsHelper::LogNormal("perfect_zone_mode", {{"mode", mode == Mode::fix ? "fix" : "adaptive"},
                                                     {"location", isPlaying ? "action_phase" : "setting"}});
}
void PerfectAreaEventTracking::LogChangePerfectPosClick() { AnalyticsHelper::LogNormal("change_perfect_pos_click"); }
void PerfectAreaEventTracking::LogChangePerfectPosDone() { AnalyticsHelper::LogNormal("change_perfect_pos_done"); }

void EventForSkipTutorial::MakeUpEvents(const SongList& songs) {
    // The tutorial song comes first in the list. If the list is empty or its first entry is null,
    // these events are left out and the rest still follow.
    if (!songs.empty() && songs[0]) {
        for (int count = 0; const char* event : kTutorialEvents) MakeUp(event, Of(*songs[0]), ++count);
    }
    for (int count = 0; const SongPtr& song : songs) {
        // Counted before the null check, so each song keeps the number of its place in the list.
        // With a null in second place, the songs around it get 1 and 3. All six events of one song
        // share its number.
        ++count;
        if (!song) continue;
        for (const char* event : kSongEvents) MakeUp(event, Of(*song), count);
    }
    if (const auto table = ConfigManager::Instance().configSongData()) {
        for (int count = 0; const SongPtr& song : table->GetAllSong()) {
            // The count goes up before the test, so the songs get 1 to 10 and the eleventh ends
            // the loop. A shorter table simply ends sooner.
            if (++count > kImpressions) break;
            MakeUp("song_impression", {{"song_id", song->id}, {"song_zrm_id", song->zrmID}}, count);
        }
    }
    // These carry no details of their own and are logged once each, with a count of 1.
    for (const char* event : kOtherEvents) MakeUp(event, {}, 1);
}

}  // namespace game
