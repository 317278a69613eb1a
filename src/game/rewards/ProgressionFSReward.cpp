#include "game/rewards/ProgressionFSReward.h"

#include "game/ads/AdHelper.h"
#include "game/analytics/AnalyticsHelper.h"

namespace game {

void ProgressionFSReward::ShowProgressionFS(bool, engine::Delegate<void()> Completed, bool,
                                            const std::string& screenName, const std::string& placement) const {
    AnalyticsHelper::LogScreenView(screenName);
    AdHelper::StartCoroutine_ShowFullAds(placement, std::move(Completed));
}

}  // namespace game
