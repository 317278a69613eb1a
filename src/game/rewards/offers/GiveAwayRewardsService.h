#pragma once
#include "engine/base/DateTime.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/singletons/SingletonOf.h"
#include "game/rewards/songs/RewardPopupModel.h"

namespace game {

struct GiveAwayRewardsConfig;

// One offer, as GiveAwayRewardsPopup shows it.
struct GiveAwayRewardsPopupModel {
    struct AnalyticData {
        std::string SongID, SongName, ThemeID;
    };

    std::string Title, SubText;
    CoverAction GetCoverImageAction;
    AnalyticData Analytic;
    engine::Delegate<void(bool wantsToPlay)> ResultAction;  // once, when the popup closes
};

// Offers a locked song or theme on the result screen every few songs: to keep, or to try once. An offer that is closed
// comes once more. Who closes that, too, is left alone for the day, and after several such days for good.
class GiveAwayRewardsService : public SingletonOf<GiveAwayRewardsService> {
public:
    engine::Task<> Initialize();  // waits for a remote configuration, however long that takes
    bool IsEnable() const;
    static const GiveAwayRewardsConfig& GetConfig();

    bool CanShowGiveAwayPopup() const;
    GiveAwayRewardsPopupModel GetGiveAwayRewardsPopupModel();

    static void LogEventPopupOpen(const GiveAwayRewardsPopupModel::AnalyticData& offer);
    static void LogEventPopupClick(const std::string& action, const GiveAwayRewardsPopupModel::AnalyticData& offer);

private:
    engine::Task<bool> ShowOffer();
    void OnSongStart(const Message&) const;
    static void Accept(SongPtr song, const std::string& theme);
    void Decline();

    int countDecline_ = 0;  // on that day, in this run
    engine::DateTime dayOfDeclines_;
    bool isInitialized_ = false;
};

}  // namespace game
