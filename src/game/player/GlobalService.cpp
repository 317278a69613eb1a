#include "game/player/GlobalService.h"

#include <fmt/format.h>

#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "engine/host/Device.h"
#include "engine/time/Clock.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/ConfigManager.h"
#include "game/config/DeveloperSwitches.h"
#include "game/config/app/GameConst.h"
#include "game/config/app/GameInfo.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/ScreenFeatures.h"
#include "game/config/features/ThemeFeatures.h"
#include "game/home/older/MergeSceneUGUI.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/Counter.h"
#include "game/player/log/LogActionService.h"
#include "game/player/sync/JsonSaveSystemForAdRewardSong.h"
#include "game/rewards/DailyQuestService.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/songs/zrm/ZrmHelper.h"
#include "game/ui/views/SV_Root.h"

namespace game {
namespace {

constexpr const char* kTimeInGame = GameConst::INCREMENTAL_TIME_IN_GAME;

std::string DefaultTheme() {
    const auto& seasonal = Singleton::FeatureConfig().SeasonalUIConfig;
    if (seasonal.IsEnabled() && seasonal.Config().EnableDefaultTheme &&
        PlayerDataService::Instance().IsTutorialDone()) {
        return seasonal.Config().SeasonalThemeID;
    }
    return Singleton::GameInfo().DefaultTheme();
}

// Developers go before whoever starts the song, and a forced theme before both.
std::string ThemeOf(const ConfigSongDataItem& song, std::string theme) {
    if (theme.empty() || engine::ToUpper(theme) == "DEFAULT") theme = DefaultTheme();
    const std::string forced = engine::ThePreferences().Text(developer::kOverrideTheme);
    if (!engine::Trim(forced).empty()) theme = forced;
    theme = engine::Trim(engine::ToUpper(theme));
    const auto& byFlag = Singleton::FeatureConfig().ForcedTheme;
    return byFlag.IsEnabled() ? byFlag.Config().TryGetForcedTheme(song.IdToString(), theme) : theme;
}

int Count(const char* preference, bool addOne) {
    engine::Preferences& preferences = engine::ThePreferences();
    const int count = preferences.Int(preference) + addOne;
    if (addOne) preferences.SetInt(preference, count);
    return count;
}

}  // namespace

void GlobalService::OnCreated() { cacheIsTutorialDone = PlayerDataService::Instance().IsTutorialDone(); }
void GlobalService::OnFirstFrame() { cacheTimeInGame_ = engine::ThePreferences().Float(kTimeInGame, 1); }
void GlobalService::Initial() {
    isInitial_ = true;
    JsonSaveSystemForAdRewardSong();
}

// Added up while no song is played: then nothing else may cost time.
void GlobalService::OnFrame() {
    constexpr float kEvery = 10;  // seconds
    timeInGame_ += engine::TheClock().delta;
    updateTimeInGame_ += engine::TheClock().delta;
    if (updateTimeInGame_ <= kEvery || isGamePlay) return;
    if (cacheTimeInGame_ < 1) cacheTimeInGame_ = engine::ThePreferences().Float(kTimeInGame, 1);
    cacheTimeInGame_ += std::exchange(updateTimeInGame_, 0.0f);
    engine::ThePreferences().SetFloat(kTimeInGame, cacheTimeInGame_);
    AnalyticsHelper::AddFirebaseUserProperties("TotalTime", fmt::format("{}", cacheTimeInGame_));
}

void GlobalService::OnAppPaused() {
    PlayerDataService::Instance().ForceSave(false);
    LogActionService::Instance().Save();
    SyncBeforePause();
    SetSynced();
}
void GlobalService::OnAppResumed() { AutoSyncTime(); }

void GlobalService::SetSongToPlay(const SongPtr& song, std::string themes, GAME_PLAY_MODE mode, const std::string& from,
                                  const std::string& customSongPlayType) {
    MessageBus::Announce({MessageBusType::LoadToGameplay, {}});
    actionPhaseThemes = ThemeOf(*song, std::move(themes));
    LogV2::Log(fmt::format("Song {} - {} with theme {}", song->id, song->songName, actionPhaseThemes));
    TheDeveloperSwitches().isUseGreenBG =
        PlayerDataService::IsUseTestSongList() && engine::SameInAnyCase(actionPhaseThemes, "green");
    bgIdxMoodChange = 0;
    SetCurrentSongPlay(song);
    songPlayFrom = from;
    playmode = mode;
    SetUpSongPlayType(*song, mode, customSongPlayType, from);
    ResetDataForNewGame();

    PlayerDataService& player = PlayerDataService::Instance();
    player.Init();  // the start of the game is counted before that of a song
    player.CalculateInstallDay0h(0);
    if (mode != GAME_PLAY_MODE::TRIALTHEMES && mode != GAME_PLAY_MODE::LAVA_QUEST) {
        player.CaculateCategoryPosition(static_cast<int>(mode), song);
        player.AddSongPlayed(song->id, song->zrmID);
    }
    if (SV_Root* views = SV_Root::Known()) views->CloseAllPopup();
    if (const MergeSceneUGUI* home = isInRewardScreen ? MergeSceneUGUI::Instance().Get() : nullptr) {
        ConfigManager::Instance().SetCurrentSceneType(home->GetCurrenTab());  // to come back to
    }
    RecommendWhenDue();
}

void GlobalService::SetUpSongPlayType(const ConfigSongDataItem& song, GAME_PLAY_MODE mode,
                                      const std::string& customSongPlayType, const std::string& from) {
    if (!engine::Trim(customSongPlayType).empty()) {
        CurrentSongPlayType = customSongPlayType;
    } else if (IsSongOfTheDay(song.zrmID, song.id)) {
        CurrentSongPlayType = "song_of_the_day";
        SetSOTDPlayed();
    } else if (mode == GAME_PLAY_MODE::WEEKLY_CHALLENGE) {
        CurrentSongPlayType = "weekly_challenge";
    } else if (mode == GAME_PLAY_MODE::ONLINE) {
        CurrentSongPlayType = "battle_mode";
        AnalyticsHelper::LogSongClick(song, CurrentSongPlayType);
    } else if (!from.empty()) {
        CurrentSongPlayType = from;
    }
}

SongPtr GlobalService::CurrentSongPlay() {
    const auto& songs = ConfigManager::Instance().configSongData();
    if (currentSongPlay_ || !songs) return currentSongPlay_;
    if (const auto today = songOfTheDayID()) {
        currentSongPlay_ = ZrmHelper::Instance().GetSongDataFromCache(0, today->second);
    }
    if (currentSongPlay_) return currentSongPlay_;
    if (const auto last = PlayerDataService::Instance().GetPlayerData().LastSongPlayNewID()) {
        currentSongPlay_ = songs->GetSongDataItemById(last->first, last->second);
    }
    return currentSongPlay_;
}
void GlobalService::SetCurrentSongPlay(SongPtr song) {
    if (song) listIdSongPlayed.push_back(song->id);
    itsParent_ = song ? song->ParentSong.lock() : nullptr;
    currentSongPlay_ = std::move(song);
}

void GlobalService::SetCurrentSessionSongPlay(std::shared_ptr<Session> session) {
    previousSessionSongPlay = std::exchange(currentSessionSongPlay_, std::move(session));
}

void GlobalService::ResetDataForNewGame() {
    boxEventInGame = 0;
    TheCounter().Clear();
    DailyQuestService::Instance().ResetSession();
}

void GlobalService::CalcSpeedAnimBG(int bpm) {
    constexpr int MinBPM = 60, MaxBPM = 170;
    constexpr float MinSpeed = 0.62f, MaxSpeed = 0.075f;  // at those tempos
    SongBPM = std::clamp(bpm, MinBPM, MaxBPM);
    speedChangeBG = std::lerp(MinSpeed, MaxSpeed, static_cast<float>(SongBPM - MinBPM) / (MaxBPM - MinBPM));
}

bool GlobalService::IsChallengeMode() const {
    return playmode >= GAME_PLAY_MODE::CHALLENGE_BEGINNER && playmode <= GAME_PLAY_MODE::CHALLENGE_MASTER;
}

int GlobalService::CountSongStart() { return engine::ThePreferences().Int("CountSongStart"); }
void GlobalService::SetCountSongStart(int count) {
    if (count == CountSongStart()) return;
    engine::ThePreferences().SetInt("CountSongStart", count);
    engine::ThePreferences().Save();
    MessageBus::Announce({MessageBusType::SongStartUpdated, {}});
    MessageBus::Announce({MessageBusType::StartSong, {}});
}
int GlobalService::GetSongStartTotal(bool addOne) {
    const int count = Count("song_start_total", addOne);
    if (addOne) engine::ThePreferences().Save();
    return count;
}
int GlobalService::GetSongStartUnique(bool addOne) { return Count("song_unlock", addOne); }
int GlobalService::GetSongStartUniqueNormal() { return Count("Song_start_unique_normal", true); }
int GlobalService::GetSongStartUniqueSpecial() { return Count("Song_start_unique_special", true); }
int GlobalService::GetSongStartUniqueRecommend(bool addOne) { return Count("Song_start_unique_recommend", addOne); }

int GlobalService::GetSongPlayedCount_ID(int idSong, bool isResultScreen) {
    int& count = playedCounts_[idSong];
    if (count == 0 || !isResultScreen) ++count;
    return count;
}

bool GlobalService::IsLargeScreenDevice() {
    constexpr float kDiagonal = 6.5f;  // inches, from there on
    constexpr float kShape = 0.6f;     // width by height, likewise
    const engine::Device& device = engine::TheDevice();
    const auto width = static_cast<float>(device.width), height = static_cast<float>(device.height);
    return std::hypot(width, height) / device.dpi >= kDiagonal || width / height >= kShape;
}

bool GlobalService::IsNewUser() { return engine::ThePreferences().Int(GameConst::IS_NEW_USER, -1) < 1; }
bool GlobalService::IsOldUserLogin() { return engine::ThePreferences().Int(GameConst::PREF_IS_OLD_USER, 1) == 1; }

}  // namespace game
