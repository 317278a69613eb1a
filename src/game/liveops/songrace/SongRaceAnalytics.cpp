#include "game/liveops/songrace/SongRaceAnalytics.h"

#include <fmt/format.h>

#include "engine/files/Preferences.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/MyFireBaseAnalytic.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/liveops/songrace/ISongRaceManager.h"
#include "game/liveops/songrace/SongRaceService.h"
#include "game/liveops/songrace/SongRaceUtil.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataModel.h"
#include "game/player/PlayerDataService.h"
#include "game/sdk/playback/Session.h"

namespace game {
namespace {

struct ActiveProperty {
    const char *name, *preference;  // the preference says that it was ever sent

    void Send(bool isActive) const {
        AnalyticsHelper::AddFirebaseUserProperties(name, isActive ? "1" : "0");
        engine::ThePreferences().SetInt(preference, 1);
    }
    void Reset() const {
        if (engine::ThePreferences().Has(preference)) AnalyticsHelper::AddFirebaseUserProperties(name, "0");
    }
};
constexpr ActiveProperty kRace{"song_race_active", "song_race_active_set"},
    kRevive{"free_revive_active", "free_revive_active_set"};

}  // namespace

void SongRaceAnalytics::Admit() {
    MyFireBaseAnalytic::Instance().Whitelist.insert({"race_banner_show", "race_banner_click", "race_tut_pu_show",
                                                     "race_tut_pu_activate", "race_tut_pu_skip", "race_ranking_pu_show",
                                                     "race_ranking_pu_start", "race_star_earn", "race_finish"});
}

void SongRaceAnalytics::LogAtPlace(const std::string& event, const std::string& openFrom) const {
    if (!manager_) {
        return LogV2::LogError("[Song-Race Analytics] SongRaceManager is null. Cannot log event: " + event);
    }
    AnalyticsParameters parameters{{"race_session_id", std::to_string(manager_->GetSongRaceSectionId())},
                                   {"location", engine::KeyToText(TheSongRace().SongRaceCurrentLocation)}};
    if (!openFrom.empty()) parameters.Add("open_from", openFrom);
    AnalyticsHelper::LogEventWithAccummulatedUpdate(event, std::move(parameters));
}

void SongRaceAnalytics::LogRaceRankingPupStart(const std::string& openFrom) const {
    LogAtPlace("race_ranking_pu_start", openFrom);
    UpdateUserProperty();
}

void SongRaceAnalytics::LogRaceStarEarn() const {
    const auto& session = GlobalService::Instance().CurrentSessionSongPlay();
    AnalyticsParameters parameters{{"race_session_id", std::to_string(manager_->GetSongRaceSectionId())}};
    if (session) parameters.Add("song_session_id", session->GUID);
    parameters.Add("song_stars_added", std::to_string(manager_->GetAccumulatedStars()));
    AnalyticsHelper::LogEventWithAccummulatedUpdate("race_star_earn", std::move(parameters));
    UpdateUserProperty();
}

void SongRaceAnalytics::LogRaceFinish(const SongRaceService& service, int rank) const {
    if (rank < 1) rank = manager_->GetPlayerRank(manager_->GetAccumulatedStars());
    const SongRaceRewardConfig reward = service.GetRewardConfigByRank(rank);
    AnalyticsHelper::LogEventWithAccummulatedUpdate(
        "race_finish",
        {{"race_session_id", std::to_string(manager_->GetSongRaceSectionId())},
         {"race_ranking", std::to_string(rank)},
         {"race_reward", fmt::format(R"({{"song_reward":"{}","avatar_reward":"{}","revive_in_minutes":"{}"}})",
                                     reward.SongReward, reward.AvatarReward, reward.ReviveReward)}});
    UpdateUserProperty();
}

void SongRaceAnalytics::UpdateUserProperty() const {
    AnalyticsHelper::AddFirebaseUserProperties("song_start", std::to_string(GlobalService::GetSongStartTotal(false)));
    AnalyticsHelper::AddFirebaseUserProperties(
        "song_stars_total", std::to_string(PlayerDataService::Instance().GetPlayerData().GetTotalStar()));
    if (!manager_ || !Singleton::FeatureConfig().SongRace.IsEnabled()) return ResetUserProperty();
    const bool runs = manager_->IsEventStarted(), revives = manager_->IsFreeRevive();
    kRace.Send(runs);
    kRevive.Send(revives);
    LogV2::Log(fmt::format("UserProperty: song_race_active: {} free_revive_active:  {}", static_cast<int>(runs),
                           static_cast<int>(revives)));
}

void SongRaceAnalytics::ResetUserProperty() {
    kRace.Reset();
    kRevive.Reset();
}

}  // namespace game
