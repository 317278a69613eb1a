#include "game/liveops/challenge/SongChallengeController.h"

#include "engine/base/text/Format.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/features/EventFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/KeptDate.h"
#include "game/kit/Singleton.h"
#include "game/kit/container/Container.h"
#include "game/kit/flags/FeatureRemoteConfig.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/screens/Scenes.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/Counter.h"
#include "game/songlists/difficulty/DifficultyTag.h"
#include "game/songlists/suggestions/PlayOrder.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/songs/unlock/SongUtilities.h"
#include "game/ui/LocalizationData.h"

namespace game {

using engine::DateTime;
using engine::TimeSpan;

namespace {

constexpr TimeSpan kDay{TimeSpan::kDay};

void LogInfo(const std::string& message) { LogV2::Log("<color=cyan>[SongChallenge]</color> " + message); }

bool HasDifficulty(const ConfigSongDataItem& song, const std::string& tag) {
    return !song.difficulty.empty() && engine::ToLower(song.difficulty) == engine::ToLower(tag);
}

// A song that is for sale stays locked when it is granted, and would be offered again every day.
bool IsNewToPlayer(const ConfigSongDataItem& song) {
    return !SongUtilities::IsSongUnlock(song) && !SongUtilities::IsOwnedByPlayer(song);
}

bool IsForGood(const ConfigSongDataItem& song) {
    return SongUtilities::IsSongUnlock(song) && !GlobalService::Instance().IsSongOfTheDay(song.zrmID, song.id);
}

SongPtr FindSong(const std::string& id) {
    const ConfigManager& tables = ConfigManager::Instance();
    const int number = engine::ParseNumber<int>(id).value_or(0);
    if (SongPtr song = tables.configSongData()->GetSongDataItemById(number)) return song;
    const auto foreign = std::ranges::find(tables.listSongsofOtherCountry, number, &ConfigSongDataItem::id);
    return foreign == tables.listSongsofOtherCountry.end() ? nullptr : *foreign;
}

std::string MissionText(std::string_view key, int amount, const std::string& difficulty) {
    return engine::Format(LocalizationData::Get(key), amount, DifficultyTag::NameOf(difficulty));
}

}  // namespace

SongChallengeController* SongChallengeController::In(Container* scope) {
    return scope ? scope->TryResolve<SongChallengeController>(EventChallengeType::SongChallenge) : nullptr;
}

const SongChallengeConfig& SongChallengeController::Config() {
    return Singleton::FeatureConfig().SongChallengeConfig.Config();
}

void SongChallengeController::Initialize() {
    model_.Load();
    RunSchedule(life_.Token());
}

void SongChallengeController::Dispose() {
    messages_.Clear();
    life_.Cancel();
}

// ---------------------------------------------------------------- schedule
engine::Task<> SongChallengeController::RunSchedule(engine::CancelToken token) {
    co_await engine::EndBy(token);
    co_await engine::Until([] {
        return FeatureRemoteConfig::IsCompleted() && PlayerDataService::Instance().IsInit() &&
               PlayerDataService::Instance().IsTutorialDone();
    });
    ListenToHome();
    if (IsUnlocked()) LogInfo("Challenge in progress, start event timer");
    for (Initialized = true;; co_await engine::RealSeconds(1)) EventStatusCheck();
}

DateTime SongChallengeController::GetStartTime() const {
    return GetTimeStatus() == EventTimeStatus::NotStarted ? TodaysStart() : model_.Data.StartDate();
}

DateTime SongChallengeController::TodaysStart() {
    return DateTime::Now().Date().As(engine::DateKind::None) + TimeSpan::FromHours((Config().StartHour % 24 + 24) % 24);
}

// After a wrong calendar a session that runs becomes that of today, and ends today. It lasts as long as it was to when
// it began: another duration counts from the next one on.
void SongChallengeController::MendDates() {
    const DateTime now = DateTime::Now();
    const TimeSpan duration = GetEndTime() - GetStartTime();
    DateTime date = IsUnlocked() ? GetEndTime() : GetStartTime();
    if (!MendKeptDate(date, now, IsUnlocked() ? duration : kDay)) return;
    const DateTime today = TodaysStart(), last = today <= now ? today : today - kDay;
    model_.Data.SetStartDate(IsUnlocked() ? last : last + kDay);
    if (IsUnlocked()) model_.Data.SetEndDate(last + duration);
    model_.Save();
}

// A song counts for the session in which it was begun.
bool SongChallengeController::IsSongUnderWay() {
    return GlobalService::Instance().playmode == GAME_PLAY_MODE::SONG_CHALLENGE && !TheCounter().isResultPaid &&
           SceneManager::CurrentScene() != Scenes::MergeSceneUI_3;
}

TimeSpan SongChallengeController::GetDuration() const {
    return IsUnlocked() ? GetEndTime() - DateTime::Now() : std::max(GetStartDuration(), TimeSpan());
}

EventChallengeCardState SongChallengeController::GetEventCardState() const {
    return IsUnlocked() ? EventChallengeCardState::Unlocked : EventChallengeCardState::TimeLocked;
}

void SongChallengeController::EventStatusCheck() {
    if (IsUnlocked() && IsSongUnderWay()) return;
    if (GetTimeStatus() != EventTimeStatus::NotStarted) MendDates();
    const DateTime now = DateTime::Now();
    if (GetTimeStatus() == EventTimeStatus::NotStarted) {
        const DateTime start = GetStartTime();
        LogInfo(start > now ? "Challenge time locked by start time: " + start.ToText()
                            : "Challenge time ended or haven't started, start time is not locked");
        model_.Data.SetStartDate(start);
        model_.Data.Status = EventTimeStatus::Locked;
        model_.Save();
    }
    if (IsUnlocked() && now >= GetEndTime()) EndEvent();
    while (!IsUnlocked() && now >= GetStartTime()) {
        // Of the sessions that came and went meanwhile, only the last is gone through.
        const int missedDays = (now - GetStartTime() - TimeSpan::FromHours(std::max(Config().Duration, 0))).Days();
        if (missedDays > 0) model_.Data.SetStartDate(GetStartTime() + TimeSpan::FromDays(missedDays));
        StartEvent();
        if (now >= GetEndTime()) EndEvent();
    }
}

void SongChallengeController::StartEvent() {
    LogInfo("Start Event Challenge!");
    model_.Data.SetStartDate(GetStartTime());
    model_.Data.SetEndDate(GetStartTime() + TimeSpan::FromHours(Config().Duration));
    model_.Data.Status = EventTimeStatus::InProgress;
    Session().CreateSession();
    previousStars_ = 0;
    model_.Save();
    OnEventStart();
}

void SongChallengeController::EndEvent() {
    LogInfo("Challenge time ended, end event");
    const DateTime start = GetStartTime();
    model_.Data.SetStartDate(start <= DateTime::Now() ? start + kDay : start);
    model_.Data.Status = EventTimeStatus::Locked;
    Session().ClearSession();
    model_.Save();
    OnEventEnd();
}

// ---------------------------------------------------------------- songs and stars
SongList SongChallengeController::GetSongList() {
    if (IsUnlocked() && Session().SongIds.empty()) ChooseSongs();
    SongList songs;
    for (const std::string& id : Session().SongIds) {
        if (SongPtr song = FindSong(id)) songs.push_back(std::move(song));
    }
    return songs;
}

// Songs with the fewest stars come first, and of those with as many the one whose last play is longest ago. The song
// just played gives way to all that can be played, or who cannot get its last star would never be led to another.
SongList SongChallengeController::SongsInTurn() {
    constexpr std::array kStates{ChallengeSongState::Playable, ChallengeSongState::NotOwned,
                                 ChallengeSongState::StarLocked};
    SongList songs = GetSongList();
    const LastPlays plays;
    const std::string justPlayed = SessionIdOf(model_.Data.CacheLastPlayedSong);
    std::ranges::stable_sort(songs, {}, [&](const SongPtr& song) {
        const SongChallengeSong entry = SessionSong(song->IdToString());
        const bool isPlayed = entry.score > 0;  // in this session
        return std::tuple(std::ranges::find(kStates, GetSongButtonState(*song)) - kStates.begin(),
                          isPlayed && entry.Id == justPlayed, entry.star + entry.crown, isPlayed ? plays.Of(*song) : 0);
    });
    return songs;
}

// The first ones of its difficulty that the player lacks. Where none is left, own ones take their places, others each
// day.
SongList SongChallengeController::PickSongs(const SongChallengeRewardMilestone& milestone) const {
    SongList picked, own;
    const auto amount = static_cast<std::size_t>(std::max(milestone.SongFilter.Amount, 0));
    for (const SongPtr& song : ConfigManager::Instance().configSongData()->records) {
        const bool isTaken = Session().ProgressData.SongProgress.Has(song->IdToString());
        if (isTaken || !HasDifficulty(*song, milestone.SongFilter.DifficultyTag)) continue;
        if (IsNewToPlayer(*song)) picked.push_back(song);
        else if (IsForGood(*song) && std::ranges::count(milestone.SongIds, song->id) == 0) own.push_back(song);
    }
    if (picked.empty() && !own.empty()) {
        const auto day = static_cast<std::size_t>(GetStartTime().ticks / TimeSpan::kDay);
        std::ranges::rotate(own, own.begin() + static_cast<std::ptrdiff_t>(day * amount % own.size()));
        picked = std::move(own);
    }
    picked.resize(std::min(amount, picked.size()));
    return picked;
}

// A song belongs to the first milestone that takes it.
void SongChallengeController::ChooseSongs() {
    std::vector milestones = Config().SongMilestone;
    std::ranges::stable_sort(milestones, {}, &SongChallengeRewardMilestone::StarRequirement);
    SongChallengeSessionData& session = Session();
    session.ProgressData = {};
    for (const SongChallengeRewardMilestone& milestone : milestones) {
        const auto take = [&](int songId) {
            const std::string id = std::to_string(songId);
            if (session.ProgressData.SongProgress.Has(id)) return;
            session.SongIds.push_back(id);
            session.ProgressData.SongProgress[id].Id = id;
            session.ProgressData.SongProgress[id].StarRequirement = milestone.StarRequirement;
        };
        for (const SongPtr& song : PickSongs(milestone)) take(song->id);
        std::ranges::for_each(milestone.SongIds, take);
    }
    model_.Save();
}

ChallengeSongState SongChallengeController::GetSongButtonState(const ConfigSongDataItem& song) const {
    const SongPtr parent = song.ParentSong.lock();  // a harder version needs the same stars as its song
    const SongChallengeSong entry = SessionSong((parent ? *parent : song).IdToString());
    if (!entry.Unlocked && entry.StarRequirement > GetPlayerCurrentStar()) return ChallengeSongState::StarLocked;
    return SongUtilities::IsSongUnlock(song) ? ChallengeSongState::Playable : ChallengeSongState::NotOwned;
}

std::vector<int> SongChallengeController::GetPlayerMileStoneMarkValues() {
    std::vector<int> values;
    for (const SongChallengeRewardMilestone& milestone : Config().SongMilestone)
        values.push_back(milestone.StarRequirement);
    std::ranges::sort(values);
    return values;
}

void SongChallengeController::ProcessMilestone() {
    const int stars = GetPlayerCurrentStar();
    for (auto& [id, song] : Session().ProgressData.SongProgress) {
        if (song.StarRequirement <= stars && !std::exchange(song.Unlocked, true)) UnlockSong(id);
    }
}

void SongChallengeController::UnlockSong(const std::string& id) {
    PlayerDataService& player = PlayerDataService::Instance();
    const SongPtr song = FindSong(id);
    if (!song || SongUtilities::IsOwnedByPlayer(*song)) return;
    player.GetPlayerData().SetSongData(*song, false, UNLOCK_METHOD::SONG_CHALLENGE);
    player.ForceSave(true);
}

// Stars of a harder version are those of its song.
std::string SongChallengeController::SessionIdOf(const std::string& songId) {
    for (const SongPtr& song : GetSongList()) {
        const SongList versions = song->GetAllDifficulties();
        if (std::ranges::count(versions, songId, &ConfigSongDataItem::IdToString) > 0) return song->IdToString();
    }
    return songId;
}

// A session that has begun since the last result chooses its songs here, before there is anything to keep.
SongResultProcessedData SongChallengeController::RecordResult(const SongResultContext& result, bool isFirstRound) {
    const std::string id = SessionIdOf(result.SongId);
    const int score =
        static_cast<int>(static_cast<float>(result.Score) * (result.ScoreMultiplier > 0 ? result.ScoreMultiplier : 1));
    auto& songs = Session().ProgressData.SongProgress;
    if (isFirstRound) {
        previousStars_ = GetPlayerCurrentStar();
        previousScore_ = songs.Has(id) ? songs[id].score : -1;
    }
    SongChallengeSong& song = songs[id];
    song.Id = id;
    song.StarRequirement = 0;
    song.score = std::max(song.score, score);
    song.star = std::max(song.star, result.Star);
    song.crown = std::max(song.crown, result.Crown);
    ProcessMilestone();
    model_.Data.CacheLastPlayedSong = result.SongId;
    model_.Save();
    return {.IsNewHigh = score > previousScore_, .FinalScore = score};
}

// ---------------------------------------------------------------- missions
std::vector<SongChallengeMissionData> SongChallengeController::GetMissions() {
    std::vector<SongChallengeMissionData> missions;
    for (const SongFilter& condition : Config().ChallengeUnlockCondition) {
        const std::string& tag = condition.DifficultyTag;
        int songs = 0, stars = 0;
        for (const auto& [id, record] : PlayerDataService::Instance().GetPlayerData().SongData()) {
            const SongPtr song = record && record->score >= 0
                                     ? ConfigManager::Instance().configSongData()->GetSongDataItemById(record->id)
                                     : nullptr;
            if (!song || !HasDifficulty(*song, tag)) continue;
            ++songs;
            stars += record->star;
        }
        if (condition.Amount != 0)
            missions.push_back(
                {songs, condition.Amount, MissionText("challenge.mission_songs", condition.Amount, tag), tag});
        if (condition.Star != 0)
            missions.push_back(
                {stars, condition.Star, MissionText("challenge.mission_stars", condition.Star, tag), tag});
    }
    std::ranges::reverse(missions);
    std::ranges::stable_sort(missions, {}, &SongChallengeMissionData::IsMet);
    return missions;
}

bool SongChallengeController::IsMissionLocked() {
    return !std::ranges::all_of(GetMissions(), &SongChallengeMissionData::IsMet);
}

void SongChallengeController::SetUpNavigateData(NavigateData data) { wayBack_ = std::move(data); }

// The way back is taken once. A player who chooses another tab meanwhile gives it up.
void SongChallengeController::ListenToHome() {
    messages_.Add(MessageBusType::SetSceneType, [this](const Message& message) {
        if (message.data.Or(MergeSceneType::NONE) != MergeSceneType::BATTLE_MODE) wayBack_.reset();
    });
    messages_.Add(MessageBusType::OnSceneLoaded, [this](const Message& message) {
        if (wayBack_ && message.data.Or(Scenes::IntroScene) == Scenes::MergeSceneUI_3)
            MessageBus::Announce({MessageBusType::OnMergeSceneNavigate, *std::exchange(wayBack_, std::nullopt)});
    });
}

}  // namespace game
