#pragma once
#include "engine/scene/Entity.h"

namespace game {

// Hides displays of currencies when an A/B test or the configuration says so: what the player has, and what a song
// earns in passing. Gifts of them do not open by themselves then. What something costs, or a claim pays, is still said.
// It never shows them again.
class UseCurrencyWithConfig : public engine::Component {
public:
    bool refreshOnStart = true;
    std::vector<engine::Ref<engine::Entity>> targets;

    static bool IsRemoveCurrency();
    void Refresh() const;
    void SetActiveAllTargets(bool active) const;
    DESCRIBED(UseCurrencyWithConfig, refreshOnStart, targets, Refresh)

private:
    void OnFirstFrame() override;
};

}  // namespace game
