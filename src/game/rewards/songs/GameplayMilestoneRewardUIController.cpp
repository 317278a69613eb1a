/*
 * Writes under each star of the progress bar how many coins that star pays. The controller copies
 * the label prefab once per star point on the first frame, and rewrites the amounts when a play is
 * set up or the endless rounds begin. The amounts rest on repeatedMilestoneCount_, which is read
 * from the song's record before the labels are filled. Until the tutorial is done, the last label
 * alone may show, with a fixed onboarding amount.
 */
#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/RewardFeatures.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/rewards/shop/UseCurrencyWithConfig.h"
#include "game/session/progress/StarCrownBarUI.h"
#include "game/songlists/stars/StarSongCardSprite.h"

namespace game {

// The label at one star: how many coins the star pays.
class GameplayMilestoneRewardUIItem : public engine::Component {
public:
    engine::Ref<engine::Label> _amountText;
    void SetRewardItemState(int amount) const { _amountText->SetNumber(amount); }
    DESCRIBED(GameplayMilestoneRewardUIItem, _amountText)
};

// Puts a label on each star point of the bar on its object; in endless rounds they stand for the crowns. Songs of the
// lava quest pay no coins.
class GameplayMilestoneRewardUIController : public engine::Component {
public:
    engine::Ref<engine::Entity> _milestonePrefab;
    float _offsetY = 3;

    int GetMilestoneRewardAmount(int milestone) const {
        // Milestones up to the recorded count are paid at the repeat rate, the others at the new
        // rate. With a count of 2, milestone 4 pays BasePay + 2 * StarRepeatMultiplier + 2 *
        // StarNewMultiplier.
        const int repeated = std::min(milestone, repeatedMilestoneCount_);
        return Coins().BasePay + Coins().StarRepeatMultiplier * repeated +
               Coins().StarNewMultiplier * (milestone - repeated);
    }
    DESCRIBED(GameplayMilestoneRewardUIController, _milestonePrefab, _offsetY)

private:
    static const BeatCoinConfig& Coins() { return Singleton::FeatureConfig().CurrencyConfig.Config().CoinConfig; }

    void OnFirstFrame() override {
        const bool showsCoins =
            Singleton::FeatureConfig().CurrencyConfig.IsEnabled() && !UseCurrencyWithConfig::IsRemoveCurrency();
        // Leaving here keeps items_ empty, so OnFrame has nothing to turn.
        if (!showsCoins || GlobalService::Instance().IsLavaQuestMode()) return;
        messages_.Add(MessageBusType::GameplayEndlessStart, {*this, [this](const Message&) { LabelFrom(4); }});
        for (const auto& point : Owner().Get<StarCrownBarUI>()->StarPoints) {
            engine::Entity& label = engine::Copy(*_milestonePrefab, &point->Owner());
            items_.emplace_back(label.Get<GameplayMilestoneRewardUIItem>());
        }
        LabelForPlay();
        if (PlayerDataService::Instance().IsTutorialDone()) {  // a song begun anew may have won stars before
            messages_.Add(MessageBusType::GameplaySetupCompleted, {*this, [this](const Message&) { LabelForPlay(); }});
            return;
        }
        // back() must not be called on an empty vector, and a bar without star points gives no
        // labels.
        if (items_.empty()) return;
        for (const auto& item : items_) item->Owner().SetActive(false);
        items_.back()->Owner().SetActive(Coins().OnboardingType == CoinOnboardingType::ForceFirstPurchase);
        items_.back()->SetRewardItemState(Coins().OnboardingCoinRewardAmount);
    }
    // A star leans until it is won; its label stays level below it.
    void OnFrame() override {
        for (const auto& item : items_) {
            engine::Entity& label = item->Owner();
            label.SetRotation(Owner().Rotation());
            // The label hangs below its star's object, so once its rotation is set, its local
            // rotation is the opposite of the star's lean. Turning the offset by it keeps the
            // label straight above or below the star. It has to be read after SetRotation.
            label.SetLocalPosition(label.LocalRotation() * engine::Vec3(0, _offsetY, 0));
        }
    }
    void LabelForPlay() {
        const auto record =
            PlayerDataService::Instance().GetSongData(GlobalService::Instance().CurrentSongPlay().get());
        // Stars and crowns count as one series: 3 stars and 1 crown give 4, so milestones 1 to 4
        // are repeats. A song without a record gives 0.
        repeatedMilestoneCount_ = record ? record->star + record->crown : 0;
        LabelFrom(1);
    }
    void LabelFrom(int milestone) const {
        // The parameter is a copy that goes up by one per label: from 4, three labels show
        // milestones 4, 5 and 6.
        for (const auto& item : items_) item->SetRewardItemState(GetMilestoneRewardAmount(milestone++));
    }

    std::vector<engine::Ref<GameplayMilestoneRewardUIItem>> items_;
    int repeatedMilestoneCount_ = 0;
    MessageSubscriptions messages_;
};

}  // namespace game
