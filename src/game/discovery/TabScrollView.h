#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"
#include "game/discovery/DiscoveryCategories.h"

namespace engine {
class ScrollView;
}  // namespace engine

namespace game {

// A row of chips of which one is on: the difficulty filter. Chips are copies of its template, named after their keys.
class TabScrollView : public engine::Component {
public:
    engine::Ref<engine::ScrollView> view;
    engine::Ref<engine::Entity> chip;  // a Button with a VisualState (off, on) and a label
    engine::Delegate<void(DifficultyState)> clickItemAction;

    void InitData(const std::vector<DifficultyState>& states);
    void RefreshToggleData(DifficultyState current);  // and brings that chip to the middle
    DESCRIBED(TabScrollView, view, chip)

private:
    std::vector<std::pair<DifficultyState, engine::Ref<engine::Entity>>> chips_;
};

}  // namespace game
