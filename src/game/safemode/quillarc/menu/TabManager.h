#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Button;
class Label;
class RectBox;
}  // namespace engine

namespace game::quillarc {

// A row of tabs; the selected one shows its page.
class TabManager final : public engine::Component {
public:
    struct Tab {
        engine::Ref<engine::Button> button;
        engine::Ref<engine::Entity> tabContent;
        engine::Ref<engine::Label> name;
        DESCRIBED(Tab, button, tabContent, name)
    };
    std::vector<Tab> tabs;
    engine::Ref<engine::RectBox> activeBg;  // goes below the chosen one
    engine::Color colorNormal, colorActive;
    void OnTabSelected(int index);
    DESCRIBED(TabManager, tabs, activeBg, colorNormal, colorActive)

private:
    void OnFirstFrame() override;
    int currentIndex = -1;
};

}  // namespace game::quillarc
