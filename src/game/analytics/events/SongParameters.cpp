// The parameters that all events about a song share.
#include "engine/base/text/Format.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/files/Preferences.h"
#include "engine/host/Device.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/FacadeState.h"
#include "game/analytics/SceneLocationName.h"
#include "game/app/SceneManager.h"
#include "game/audio/AudioDeviceDetector.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/ABTestManager.h"
#include "game/config/tables/RewardTables.h"
#include "game/discovery/DiscoveryCategories.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/home/list/UGUI_Home.h"
#include "game/home/promotion/SongBannerPromotion.h"
#include "game/liveops/party/PartyFeatures.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/Counter.h"
#include "game/player/inventory/ShopData.h"
#include "game/player/run/MultiplierSystem.h"
#include "game/sdk/playback/Session.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/Stars.h"
#include "game/themes/shop/ThemeShop.h"

namespace game {
namespace {

constexpr std::pair<int, const char*> kUnlockTypes[] = {
    {UNLOCK_METHOD::MISSION, "mission_reward"},
    {UNLOCK_METHOD::INTERSTITIAL_ADS_REWARD_SONG4, "is_reward"},
    {UNLOCK_METHOD::INTERSTITIAL_ADS_REWARD_SONG3, "is_reward"},
    {UNLOCK_METHOD::WEEKLY_CHALLENGE_REWARD, "weekly_challenge"},
    {UNLOCK_METHOD::APP_SHORTCUT_RETURN_GIFT, "quick_action"},
    {UNLOCK_METHOD::APP_SHORTCUT_RETURN_MISSION_REWARD, "quick_action_mission"},
    {UNLOCK_METHOD::GIVE_AWAY_REWARD, "ss_progression"},
    {UNLOCK_METHOD::NOTE_COLLECTION_REWARD, "notes_progression"},
    {UNLOCK_METHOD::SONG_CHALLENGE, "song_challenge"},
    {UNLOCK_METHOD::COIN, "coin"},
    {UNLOCK_METHOD::LEVEL_REWARD, "level_journey_reward"},
    {UNLOCK_METHOD::SONG_RACE, "song_race_reward"},
    {UNLOCK_METHOD::LAVA_QUEST_REWARD, "lava_quest_reward"},
    {UNLOCK_METHOD::ARTIST_COLLECTION, "artist_collection"},
    {UNLOCK_METHOD::QUICK_PLAY_NORMAL_WITH_ADS, "play_ad_home"},
    {UNLOCK_METHOD::QUICK_PLAY_NEXT_WITH_ADS, "next_ad_home"},
    {UNLOCK_METHOD::MILESTONE_REWARD, "milestone_reward"},
    {UNLOCK_METHOD::SONG_SPIN_REWARD, "song_spin_reward"},
    {UNLOCK_METHOD::PROMOTION_POPUP, "promotion_popup"},
};

bool IsOneOf(std::string_view event, std::initializer_list<std::string_view> names) {
    return std::ranges::count(names, event) > 0;
}

std::string GenreFilter() { return UGUI_Home::selectedSongTab(); }
bool IsPartySongOfTheDay() { return SOTDFeature::Current() != nullptr; }

std::string SessionId() {
    const auto& session = GlobalService::Instance().CurrentSessionSongPlay();
    return session ? session->GUID : "";
}

// A song that was started from the result of the tutorial does not count as tutorial, also in later events.
std::string CurrentPlayType() {
    std::string& type = GlobalService::Instance().CurrentSongPlayType;
    if (type == "tutorial" && SceneManager::Instance().SceneLocation == SceneLocationForAnalytics::result) {
        type = "recommended_result";
    }
    return type;
}

// How the song became the player's, and how it came to be played.
struct Origin {
    std::string unlockType, playType;
};
Origin OriginOf(const ConfigSongDataItem& song, const std::string& songMode, std::string playType) {
    const GlobalService& session = GlobalService::Instance();
    std::string unlockType;
    if (session.IsSongOfTheDay(song.zrmID, song.id)) {
        unlockType = playType = IsPartySongOfTheDay() ? "song_of_the_day_party" : "song_of_the_day";
    } else if (PlayerDataService::Instance().IsSongPurchased(song.IdToString())) unlockType = "shard";
    else if (songMode == "battle_mode") unlockType = "default";
    else if (session.isInRewardScreen) unlockType = "is_reward";
    else if (song.IsSongWithMultiDifficulty()) unlockType = playType = "endless";
    else unlockType = AnalyticsHelper::GetSongUnlockType(song);

    if (std::string discovery = GetCurrentDiscoverySongType(); !discovery.empty()) playType = std::move(discovery);
    else if (IsOneOf(session.CurrentSongPlayType, {"fail_replay", "restart"})) playType = session.CurrentSongPlayType;
    return {std::move(unlockType), TheFacade().songPlayType.CheckOverrideSongPlayType(std::move(playType))};
}

std::string Location() {
    const GlobalService& session = GlobalService::Instance();
    if (!SongBannerPromotion::songBannerId().empty()) return SongBannerPromotion::songBannerId();
    const std::string location = session.isInRewardScreen ? "is_reward_screen" : SceneLocationName();
    return GenreFilter() == "All" ? location : location + "_" + GenreFilter();
}

void AddBoosts(const std::string& event, AnalyticsParameters& parameters) {
    const MultiplierSystem& multiplier = MultiplierSystem::Instance();
    const bool isOfPlay = IsOneOf(event, {"song_start", "song_end", "song_result", "song_ap", "me_start", "me_result"});
    if (multiplier.IsUsingMultiplier()) {
        if (isOfPlay || IsOneOf(event, {"song_fail", "song_revive", "song_revive_free"})) {
            parameters.Add("multi_score", multiplier.TotalMultiplier());
        } else if (IsOneOf(event, {"song_click", "song_unlock"})) {
            parameters.Add("multi_score", multiplier.CurrentMultiplier());
        }
    }
}

void AddCosmetics(AnalyticsParameters& parameters) {
    const auto& shop = ConfigManager::Instance().CosmeticsShop;
    if (!shop || shop->TileSets().empty() || shop->Themes().empty()) return;
    const auto inUse = [](const auto& items, int id) {
        const auto found = std::ranges::find(items, id, &ConfigCosmeticsShopModel::id);
        return found == items.end() ? items.front() : *found;
    };
    const ShopData& chosen = PlayerDataService::Instance().GetPlayerData().ShopData();
    const auto tile = inUse(shop->TileSets(), chosen.currentTileId),
               theme = inUse(shop->Themes(), chosen.currentThemeId);
    parameters.Add("cosmetic_id", engine::Format("{0}_{1}", tile->id, theme->id));
    parameters.Add("unlock_cost", engine::Format("{0}_{1}", tile->amount, theme->amount));
}

int CountOf(const std::string& event, bool getParamsOnly) {
    return getParamsOnly ? AnalyticsHelper::GetAccumulatedCount(event) : AnalyticsHelper::NextCount(event);
}

}  // namespace

AnalyticsParameters AnalyticsHelper::InitProductParams(Text event, Song song, Text songMode, Text detailedLoc,
                                                       bool getParamsOnly) {
    const std::string& detailed = detailedLoc.empty() ? GlobalService::Instance().detailedSongLocation : detailedLoc;
    std::string playType = CurrentPlayType();
    if (detailedLoc.empty() && detailed.find("album") != detailed.npos) playType = "album";
    Origin origin = OriginOf(song, songMode, std::move(playType));

    AnalyticsParameters parameters{{"song_id", song.id},
                                   {"song_name", song.songName},
                                   {"song_mode", songMode},
                                   {"song_unlock_type", std::move(origin.unlockType)},
                                   {"song_play_type", std::move(origin.playType)},
                                   {"connection", OnlineStatus()},
                                   {"location", Location()},
                                   {"detailed_song_location", detailed},
                                   {"accumulated_count", CountOf(event, getParamsOnly)},
                                   {"filter_source", "tab_" + GenreFilter()}};
    const int order = engine::ParseNumber<int>(std::string_view(detailed).substr(detailed.rfind('.') + 1)).value_or(0);
    if (order > 0) parameters.Add("song_order", order);
    AddBoosts(event, parameters);
    if (IsOneOf(event, {"song_result", "song_fail", "song_end", "song_revive", "song_ap", "me_start", "song_start",
                        "song_endless_mode", "song_revive_impression"})) {
        parameters.Add("song_session_id", SessionId());
    }
    if (ABTestManager::EnableCosmeticShop()) AddCosmetics(parameters);
    for (const auto& [key, value] : TheFacade().songEngagement.GetParamsForSongEngagement()) parameters[key] = value;
    return parameters;
}

AnalyticsParameters AnalyticsHelper::BuildSongAnalyticsParams(Text event, Song song, Text songMode,
                                                              bool getParamsOnly) {
    const Origin origin = OriginOf(song, songMode, CurrentPlayType());
    return {{"song_id", song.id},
            {"song_name", song.songName},
            {"song_unlock_type", origin.unlockType},
            {"song_play_type", origin.playType},
            {"accumulated_count", CountOf(event, getParamsOnly)},
            {"song_session_id", SessionId()}};
}

AnalyticsParameters AnalyticsHelper::GetSongResultParams(Song song, Text songMode, Text baseEvent, bool getParamsOnly) {
    const Counter& counter = TheCounter();
    AnalyticsParameters parameters = InitProductParams(baseEvent, song, songMode, {}, getParamsOnly);
    parameters["song_progress"] = GetSongProgress();
    parameters["song_score"] = counter.score;
    parameters["song_playtime"] = counter.time_played;
    parameters["song_last_note"] = counter.tile_hit;
    parameters["total_notes"] = GetTotalNotes();
    parameters["song_playtime_midi"] = GetSongPlayTimeMidi();
    parameters["accuracy"] = GetAccuracy();
    parameters["continue_count"] = counter.continue_count;
    parameters["achievement"] = counter.star;
    AppendThemeId(parameters);
    return parameters;
}

std::string AnalyticsHelper::GetModeLog(Song song) {
    using enum SongTypes;
    constexpr std::array kPacks{PACK_POPULAR, PACK_POPULAR_NOR, PACK, PACK_COIN, PACK_DIAMOND, PACK_VIDEO};
    const GlobalService& session = GlobalService::Instance();
    const MergeSceneType tab = ConfigManager::Instance().CurrentSceneType();
    if (session.playmode > GAME_PLAY_MODE::DAILY_QUEST) return "normal";
    if (session.IsChallengeMode()) return "challenge";
    if (session.playmode == GAME_PLAY_MODE::ONLINE) return "online";
    if (tab == MergeSceneType::SEARCH || tab == MergeSceneType::DISCOVERY) return "search";
    if (song.IsSongRecommend) return "dailymix";
    if (std::ranges::find(kPacks, song.Types_S()) != kPacks.end()) return "album";
    return session.songPlayFrom.empty() ? "normal" : session.songPlayFrom;
}

std::string AnalyticsHelper::GetSongUnlockType(Song song) {
    const auto record = PlayerDataService::Instance().GetSongData(&song);
    if (!record) return ConvertSongUnlockType(song);
    if (record->unlockMethod == UNLOCK_METHOD::LEVEL_REWARD && !record->songUnlockType.empty()) {
        return record->songUnlockType;
    }
    const auto* known = std::ranges::find(kUnlockTypes, record->unlockMethod, &std::pair<int, const char*>::first);
    return known == std::end(kUnlockTypes) ? ConvertSongUnlockType(song) : known->second;
}
std::string AnalyticsHelper::ConvertSongUnlockType(Song song) { return song.levelUnlock == -1 ? "ads" : "default"; }

float AnalyticsHelper::GetSongProgress() {
    if (TheCounter().star >= kStars) return 100;
    const int notes = std::max(GetTotalNotes(), 1);
    return static_cast<float>((TheCounter().tile_hit * 100 + notes - 1) / notes);
}
int AnalyticsHelper::GetTotalNotes() {
    const GamePlayCore* core = GamePlayCore::GetInstance(false);
    return core ? static_cast<int>(core->noteDatas().size()) : 0;
}
float AnalyticsHelper::GetSongPlayTimeMidi() {
    const GamePlayCore* core = GamePlayCore::GetInstance(false);
    return core && core->currentAudioLength > 0 ? GetSongProgress() / 100 * core->currentAudioLength : 0;
}
std::string AnalyticsHelper::GetAccuracy() {
    const Counter& counter = TheCounter();
    return engine::Format("[{0}, {1}, {2}, {3}]", counter.perfect, counter.great, counter.good, counter.bad);
}
void AnalyticsHelper::AppendThemeId(AnalyticsParameters& parameters) {
    parameters["theme_id"] = std::string(ThemeShop::themeSelected());
}
std::string AnalyticsHelper::GetFailedNoteTypeForAnalytics() { return TheFacade().failedNoteType; }

float AnalyticsHelper::GetPct(int value, int total) {
    return total == 0 ? 0 : static_cast<float>(std::floor(value * 10000.0 / total)) / 100;
}
bool AnalyticsHelper::IsPlayed3Stars(Song song) { return PlayerDataService::Instance().GetNumberOfStars(&song) > 2; }
bool AnalyticsHelper::IsInGameplay() {
    return SceneManager::CurrentScene() == Scenes::GamePlay || SceneManager::CurrentScene() == Scenes::GamePlayOnline;
}
std::string AnalyticsHelper::OnlineStatus() {
    return engine::TheDevice().network == engine::Network::None ? "offline" : "online";
}
std::string AnalyticsHelper::GetAudioDeviceInfo() {
    const auto& info = AudioDeviceDetector::Instance().GetInfo();
    return ToEventString(info ? info->deviceType : AudioDeviceType::Unknown) + "." +
           (info ? info->deviceName : "Unknown");
}
int AnalyticsHelper::CountTotalSongRecommendPlayed() {
    constexpr const char* kKey = "PREF_TOTAL_SONG_RECOMMEND";
    const int count = engine::ThePreferences().Int(kKey) + 1;
    engine::ThePreferences().SetInt(kKey, count);
    engine::ThePreferences().Save();
    return count;
}

std::string SceneLocationName() {
    const SceneLocationForAnalytics scene = SceneManager::Instance().SceneLocation;
    return engine::KeyToText(scene);
}

}  // namespace game
