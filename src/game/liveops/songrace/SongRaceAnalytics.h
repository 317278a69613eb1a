#pragma once
#include <string>

namespace game {

class ISongRaceManager;
class SongRaceService;

// The events of the race, and the user properties that say whether a race or a free revive is on.
class SongRaceAnalytics {
public:
    explicit SongRaceAnalytics(ISongRaceManager* manager = nullptr) : manager_(manager) {}
    static void Admit();  // once: the analytics service passes on only names it knows

    void LogRaceBannerShow() const { LogAtPlace("race_banner_show"); }
    void LogRaceBannerClick() const { LogAtPlace("race_banner_click"); }
    void LogRaceTutPuShow() const { LogAtPlace("race_tut_pu_show"); }
    void LogRaceRankingPuShow(const std::string& openFrom) const { LogAtPlace("race_ranking_pu_show", openFrom); }
    void LogRaceRankingPupStart(const std::string& openFrom) const;
    void LogRaceStarEarn() const;
    void LogRaceFinish(const SongRaceService& service, int rank) const;
    void UpdateUserProperty() const;
    static void ResetUserProperty();  // for a player who had a race before the feature was switched off

private:
    void LogAtPlace(const std::string& event, const std::string& openFrom = {}) const;

    ISongRaceManager* manager_;
};

}  // namespace game
