/*
 * Shows one page at a time for a row of buttons, and keeps the choice in currentIndex.
 */
#include "game/safemode/quillarc/menu/TabManager.h"

#include "engine/ui/Label.h"
#include "engine/ui/RectBox.h"
#include "engine/ui/widgets/Button.h"

namespace game::quillarc {

void TabManager::OnFirstFrame() {
    if (tabs.empty()) return;
    for (int index = 0; index < static_cast<int>(tabs.size()); ++index) {
        const engine::Ref<engine::Button>& button = tabs[static_cast<std::size_t>(index)].button;
        if (button) button->clicked += {*this, [this, index] { OnTabSelected(index); }};
    }
    // Opens the first tab after a second of unscaled time, unless a click has set currentIndex by
    // then; -1 means that nothing is chosen yet.
    Start([this]() -> engine::Routine {
        co_await engine::UnscaledSeconds(1);
        if (currentIndex < 0) OnTabSelected(0);
    });
}

void TabManager::OnTabSelected(int index) {
    // Stores the new index, and leaves if that tab was open already.
    if (std::exchange(currentIndex, index) == index) return;
    for (int i = 0; i < static_cast<int>(tabs.size()); ++i) {
        const Tab& tab = tabs[static_cast<std::size_t>(i)];
        if (tab.tabContent) tab.tabContent->SetActive(i == index);
        if (tab.name) tab.name->color = i == index ? colorActive : colorNormal;
    }
    // at() throws for an index outside of tabs, so callers must pass a valid one.
    const engine::Ref<engine::Button>& button = tabs.at(static_cast<std::size_t>(index)).button;
    if (!activeBg || !button) return;
    const engine::Vec3 place = activeBg->Owner().Position();
    activeBg->Owner().SetPosition({button->Owner().Position().x, place.y, 0});
}

}  // namespace game::quillarc
