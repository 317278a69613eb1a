// One small event for each moment of a feature.
#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "engine/host/Memory.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/AnalyticsValues.h"
#include "game/analytics/FacadeState.h"
#include "game/audio/AudioDeviceInfo.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/ABTestManager.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/rewards/QuestPack.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {
namespace {

using Text = const std::string&;

// Quest, emoji and theme events have always spelt their count this way.
constexpr const char* kOtherCount = "accummulated_count";

// The names of the FeatureScreens and, below, of the SearchFinishActions.
constexpr const char* kFeatureScreens[] = {"discover_tab",  "nonstop",  "battle_tab",  "custom_match", "create_room",
                                           "password_room", "download", "play",        "checkpoint",   "quick_match",
                                           "mission_tab",   "home",     "leaderboard", "profile",      "crown",
                                           "favorite",      "preview",  "see_all",     "search"};
constexpr const char* kSearchEnds[] = {"close_search_bar_or_navigate_away", "clear_search_bar",
                                       "interact_with_search_result"};

engine::Any UnlessEmpty(Text text) { return text.empty() ? engine::Any() : text; }

void LogOfFeature(Text event, AnalyticsHelper::FeatureScreen feature) {
    AnalyticsHelper::LogNormal(event, {{"feature", kFeatureScreens[static_cast<int>(feature)]}});
}

// Logs the event with its count, then `more`, then the location. Without a location nothing is logged.
void LogAt(Text location, Text event, const AnalyticsParameters& more = {}) {
    if (location.empty()) return;
    AnalyticsParameters parameters{{"accumulated_count", AnalyticsHelper::NextCount(event)}};
    for (const auto& [key, value] : more) parameters.Add(key, value);
    parameters.Add("location", location);
    AnalyticsHelper::LogPairs(event, std::move(parameters));
}

void LogOfTheme(Text event, Text themeId, int order, Text unlockType, Text location, bool previewLoaded) {
    AnalyticsHelper::LogAnalyticDic(event, {{"theme_id", themeId},
                                            {"order", order},
                                            {"unlock_type", unlockType},
                                            {"location", location},
                                            {"preview_section_loading", previewLoaded ? "success" : "fail"},
                                            {"connection", AnalyticsHelper::OnlineStatus()},
                                            {kOtherCount, AnalyticsHelper::NextCount(event)}});
}

void LogOfAudioDevice(Text event, const AudioDeviceInfo& info) {
    AnalyticsHelper::LogNormal(
        event, {{"type", ToEventString(info.deviceType)}, {"name", info.deviceName}, {"raw_type", info.deviceRawType}});
}

int GetRangeTime(double seconds) {
    for (const int most : {3, 5, 10, 15, 20, 30, 40, 50}) {
        if (seconds <= most) return most;
    }
    return 60;
}
void LogBattleStep(Text event) {
    const double now = engine::TheClock().Real();
    const double since = std::exchange(TheFacade().mPTimeBeginBattle, now);
    AnalyticsHelper::LogNormalAnalytic(event, "Time_Range", GetRangeTime(now - since));
}
const char* ScoreRange(int score) {
    constexpr std::pair<int, const char*> kRanges[] = {{50, "<50"},        {100, "50-100"},    {200, "100-200"},
                                                       {500, "200-500"},   {1000, "500-1000"}, {2000, "1000-2000"},
                                                       {3000, "2000-3000"}};
    for (const auto& [most, name] : kRanges) {
        if (score <= most) return name;
    }
    return "3000+";
}

}  // namespace

// --- screens

void AnalyticsHelper::LogOpenScene(Text sceneName) {
    LogNormalAnalytic("Open scene", "scene Name", sceneName);
    const engine::HeapUse heap = engine::MeasureHeap();
    SetCrashlyticsKey("current_screen", sceneName);
    SetCrashlyticsKey("reserved_memory", TextOf(heap.reserved));
    SetCrashlyticsKey("allocated_memory", TextOf(heap.used));
    SetCrashlyticsKey("unused_reserved_memory", TextOf(heap.reserved - heap.used));
    SetCrashlyticsKey("playing_time", TextOf(static_cast<float>(engine::TheClock().Real())));
}
void AnalyticsHelper::LogScreenShow(Text screenName, const AnalyticsParameters& additionalParams) {
    AnalyticsParameters parameters{{"screen", screenName}};
    for (const auto& [key, value] : additionalParams) {
        if (value) parameters[key] = value;
    }
    LogAnalyticDic("screen", std::move(parameters));
}

// --- onboarding

void AnalyticsHelper::LogArtistSelected(Text nameArtist, Text idArtist) {
    LogAnalyticDic("artist_select", {{"artist", nameArtist}, {"artistid", idArtist}});
}
void AnalyticsHelper::LogGenreSelected(Text nameGenre) { LogAnalyticDic("genre_select", {{"genre", nameGenre}}); }
void AnalyticsHelper::LogArtistDone(int countTotal) { LogAnalyticDic("artist_select_done", {{"count", countTotal}}); }
void AnalyticsHelper::LogGenreDone(int countTotal) { LogAnalyticDic("genre_select_done", {{"count", countTotal}}); }
void AnalyticsHelper::LogEventSubCataShow(int page, float time) {
    LogNormal("sub_cata_show", {{"screen", "cata" + std::to_string(page)}, {"time", time}});
}
void AnalyticsHelper::LogSubIntroButtonClick(Text buttonName) {
    LogNormal("button_click", {{"button_name", buttonName}});
}
void AnalyticsHelper::LogTutorialPopupShown(FeatureScreen feature) { LogOfFeature("tutorial_popup_shown", feature); }
void AnalyticsHelper::LogTutorialButtonClick(FeatureScreen feature) { LogOfFeature("tutorial_button_click", feature); }
void AnalyticsHelper::LogTutorialExitClick(FeatureScreen feature) { LogOfFeature("tutorial_exit_click", feature); }

// --- sign-in, profile and friends

void AnalyticsHelper::LogFBLoginClick(Text location) {
    if (!location.empty()) TheFacade().placementFacebookLogin = location;
    LogAt(location, "fb_login_click");
}
void AnalyticsHelper::LogFBLoginFailed() { LogAt(TheFacade().placementFacebookLogin, "login_fail_popup_show"); }
void AnalyticsHelper::LogFBLoginSuccess() { LogAt(TheFacade().placementFacebookLogin, "fb_login_success"); }
void AnalyticsHelper::LogDataSyncPopupShow(bool usingServerData) {
    LogAt(TheFacade().placementFacebookLogin, "data_sync_popup_show",
          {{"option", usingServerData ? "server" : "local"}});
}
void AnalyticsHelper::LogAvatarChangeClosed(int ownAvatars, Text currentAvatarId) {
    if (currentAvatarId.empty()) return;
    constexpr const char* kEvent = "avt_change_close";
    LogPairs(kEvent, {{"accumulated_count", NextCount(kEvent)}, {"id", currentAvatarId}, {"own_number", ownAvatars}});
}
void AnalyticsHelper::LogOpenLeaderBoardClick(Text location) { LogAt(location, "ldb_click"); }
void AnalyticsHelper::LogOpenShopPopup(Text location) { LogAt(location, "shop_popup_show"); }
void AnalyticsHelper::LogFBInviteClick(bool setting) {
    LogPairs(setting ? "FB Invite Friend Click setting" : "FB Invite Friend Click");
}
void AnalyticsHelper::LogFBInviteSuccess(bool setting) {
    LogPairs(setting ? "Fb Invite Success setting" : "Fb Invite Success");
}
void AnalyticsHelper::LogEmoSent(Text emo) {
    LogPairs("emo_sent", {{kOtherCount, NextCount("emo_sent")}, {"emo_type", emo}});
}

// --- search

void AnalyticsHelper::LogSongSearch(Text keyword, SearchFinishAction action, int numOfResults,
                                    const AnalyticsParameters& top5Name, const AnalyticsParameters& top5Id) {
    if (engine::Trim(keyword).empty()) return;
    engine::ThePreferences().SetText("song_search_last_keyword", keyword);
    AnalyticsParameters parameters{{"action_after_search", kSearchEnds[static_cast<int>(action)]},
                                   {"search_keywords", keyword},
                                   {"number_of_results", numOfResults},
                                   {"connection", OnlineStatus()},
                                   {"mode", "normal"}};
    for (const auto& [key, value] : top5Id) parameters[key] = value;
    for (const auto& [key, value] : top5Name) parameters[key] = value;
    LogAnalyticDic("song_search", std::move(parameters));
}
void AnalyticsHelper::LogSongRequest(Text songName, Text artistName) {
    LogPairs("request_submit", {{"song_name", UnlessEmpty(songName)}, {"request_artist", UnlessEmpty(artistName)}});
}
void AnalyticsHelper::LogSongShardReceived(int amount, Text source) {
    LogPairs("song_shard_received", {{"amount", amount}, {"source", source}});
}

// --- rewards

void AnalyticsHelper::LogRewardSongShown(Text rewardSongName, engine::Any progress) {
    AnalyticsParameters parameters;
    if (!ABTestManager::IsABISAdsRewardSong4Enabled()) {
        const SongPtr song = GlobalService::Instance().CurrentSongPlay();
        parameters.Add("song_name", song ? song->songName : "");
        parameters.Add("reward_song_name", rewardSongName);
    }
    parameters.Add("progress", std::move(progress));
    LogNormal("is_reward_song_shown", std::move(parameters));
}
void AnalyticsHelper::LogRewardSongReceived(Text songName, engine::Any dailySongProgress, int ads) {
    LogNormal("is_reward_song_received",
              {{"song_name", songName}, {"is_reward_song_progress", dailySongProgress}, {"is_ad_unlock_song", ads}});
}
void AnalyticsHelper::LogSongPackRewardAnalyticDic(Text event, AnalyticsParameters data) {
    LogAnalyticDic(event, std::move(data));
}
void AnalyticsHelper::LogQuestClick(engine::Any questId, int packId, Text category, float progression) {
    LogPairs("quest_click", {{"quest_id", questId},
                             {"reward_pack_no", packId},
                             {"category", category},
                             {"progression", progression},
                             {kOtherCount, NextCount("quest_click")}});
}
void AnalyticsHelper::LogQuestCompleted(engine::Any questId) {
    const PlayerDataModel& player = PlayerDataService::Instance().GetPlayerData();
    const auto isDone = [](const auto& quest) { return quest && quest->count >= quest->requirement; };
    const auto completed = player.currentQuests ? std::ranges::count_if(player.currentQuests->quests, isDone) : 0;
    LogPairs("quest_completed", {{"quest_id", questId},
                                 {"reward_pack_no", player.questCycle + 1},
                                 {"quest_completed_no", static_cast<int>(completed)},
                                 {kOtherCount, NextCount("quest_completed")}});
}
void AnalyticsHelper::LogLevelUp(Text level) {
    LogNormalAnalytic("Lvlup", "Level", level);
    LogAFAnalyticDic("af_level", {{"af_level", level},
                                  {"af_country", PlayerDataService::Instance().GetPlayerData().country},
                                  {"af_time_in_game", engine::ThePreferences().Float("INC_TIME_IN_GAME", 1)}});
    LogAFAnalyticNotDic("Lvup_" + level);
}
void AnalyticsHelper::LogPopupRating(Text type, Text action, std::optional<int> rate, Text feedback) {
    LogPairs("popup_rating", {{"action", action},
                              {"star", rate ? *rate : engine::Any()},
                              {"type", type},
                              {"feedback", UnlessEmpty(feedback)}});
}

// --- themes and audio devices

void AnalyticsHelper::LogThemePreviewEvent(Text themeId, int order, Text unlockType, Text location,
                                           bool previewLoaded) {
    LogOfTheme("theme_preview", themeId, order, unlockType, location, previewLoaded);
}
void AnalyticsHelper::LogThemeUnlockedEvent(Text themeId, int order, Text unlockType, Text location,
                                            bool previewLoaded) {
    LogOfTheme("theme_unlock", themeId, order, unlockType, location, previewLoaded);
}
void AnalyticsHelper::LogAudioDeviceConnect(const AudioDeviceInfo& info) { LogOfAudioDevice("extaudio_connect", info); }
void AnalyticsHelper::LogAudioDeviceDisconnect(const AudioDeviceInfo& info) {
    LogOfAudioDevice("extaudio_disconnect", info);
}

// --- challenges and battles

void AnalyticsHelper::LogEventChallenge(GAME_PLAY_MODE mode) {
    LogPairs(mode == GAME_PLAY_MODE::CHALLENGE_BEGINNER ? "Challenge beginer" : "Challenge skilled");
}
void AnalyticsHelper::LogTimeBeginBattle() { TheFacade().mPTimeBeginBattle = engine::TheClock().Real(); }
void AnalyticsHelper::LogTimeBeginToMovetoGP() { LogBattleStep("MP Step1  Begin To Moveto"); }
void AnalyticsHelper::LogTimeMoveToGPToReadySong() { LogBattleStep("MP Step2 Moveto To ReadySong"); }
void AnalyticsHelper::LogTimeReadySongToBattleReady() { LogBattleStep("MP Step3 ReadySong To BattleStart"); }
void AnalyticsHelper::LogBattlePlayerInfo(int userLevel, int songId) {
    const auto table = ConfigManager::Instance().configSongData();
    if (!table) return;
    const auto song = std::ranges::find(table->records, songId, &ConfigSongDataItem::id);
    if (song == table->records.end()) return;
    LogNormalAnalytic("MP Room Range Song", "MP Room Range Song", std::max((*song)->levelUnlock - userLevel, 0));
}
void AnalyticsHelper::LogBattlePointRange(int score, int) {
    LogNormalAnalytic("MP Player Score Range", "Song", ScoreRange(score));
}
void AnalyticsHelper::LogFinish(int finishTime) {
    LogNormalAnalytic("MP Battle Finish", "Finish_Time", finishTime);
    if (GlobalService::IsNewUser()) LogPairs("MP Player New User");
}
void AnalyticsHelper::LogBattleModeFinish(bool win) {
    LogPairs("Battle Mode finish");
    LogPairs(win ? "Battle Mode Win" : "Battle Mode Lose");
    LogAFAnalyticNotDic("Battle_Mode_Finish");
}

}  // namespace game
