#pragma once
#include "game/analytics/LogActionModel.h"
#include "game/kit/singletons/SingletonOf.h"

namespace game {

// Keeps the counters of what the player receives, spends and watches.
class LogActionService : public SingletonOf<LogActionService> {
public:
    void Init();  // tells analytics what the last run has counted
    LogActionModel& GetLogAction();
    void LogAllActionForTov();
    void Save();  // if something has changed
    void ForceSave();
    bool IsCheckNeedSave() { return GetLogAction().is_need_save; }
    void ResetLogModel();

    // These count only once the game has started up.
    void logRubyReceive(int amount, RubyReceiveType type);
    void logRubySpent(int amount, RubySpendType type);

    void LogVideoReward() { GetLogAction().LogVideoReward(); }
    void LogUserClickAdsInstead() { GetLogAction().LogUserClickAdsInstead(); }
    void LogUserShowFullScreenAds() { GetLogAction().LogUserShowFullScreenAds(); }
    void LogUserAddPremiumSong(const std::string& songName) { GetLogAction().AddPremiumSongPurchased(songName); }

private:
    std::shared_ptr<LogActionModel> logAction_;
    bool isInitialized_ = false;
};

}  // namespace game
