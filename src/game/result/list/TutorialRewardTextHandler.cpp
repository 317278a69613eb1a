#include "game/config/features/FeatureConfig.h"
#include "game/config/features/RewardFeatures.h"
#include "game/kit/Singleton.h"
#include "game/songlists/list/CellView.h"
#include "game/ui/states/VisualState.h"

namespace game {

// Says whether the first song is a gift, or is to be bought with the coins just earned.
class TutorialRewardTextHandler : public CellView {
public:
    static constexpr int FREE_FRIST_VISUAL_STATE_INDEX = 0, FORCED_FIRST_PURCHASE_VISUAL_STATE_INDEX = 1;
    engine::Ref<VisualState> _visualState;
    DESCRIBED(TutorialRewardTextHandler, _visualState)

protected:
    void OnFirstFrame() override {
        const auto [isOn, coins] = Singleton::FeatureConfig().CurrencyConfig.FetchConfigs();
        const bool isBought = isOn && coins.CoinConfig.OnboardingType == CoinOnboardingType::ForceFirstPurchase;
        _visualState->SetState(isBought ? FORCED_FIRST_PURCHASE_VISUAL_STATE_INDEX : FREE_FRIST_VISUAL_STATE_INDEX);
    }
};

}  // namespace game
