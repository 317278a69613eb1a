#pragma once
#include "game/discovery/DiscoveryCategories.h"
#include "game/discovery/rows/BaseSearchItem.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

class VisualState;

// The tile of one difficulty.
class DifficultyItem : public BaseSearchItem<DifficultyState> {
public:
    engine::Ref<engine::Label> difficultyText;
    engine::Ref<VisualState> state;  // one state for each difficulty

    void OnItemClicked() { ReportClick(); }
    DESCRIBED(DifficultyItem, difficultyText, state, OnItemClicked)

private:
    void Show() override;
};

}  // namespace game
