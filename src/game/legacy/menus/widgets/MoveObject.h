#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Entity.h"
#include "game/kit/bus/MessageBus.h"

namespace engine {
class RectBox;
}

namespace game {

// Fits the frame of a scroll panel to the screen's shape, and makes room for the profile bar: in the layout Op4 only.
class MoveObject final : public engine::Component {
public:
    engine::Ref<engine::RectBox> panelScale;
    std::vector<engine::Ref<engine::RectBox>>
        panels;                           // when there is no panelScale, the first active one of these is fitted
    engine::Ref<engine::Entity> content;  // goes down with the bar
    engine::Vec2 scaleFor9_16{114, 906}, scaleFor3_4{260, 610}, scaleFor2_3{201, 728};  // place and height of the panel
    float moveValue = -155;  // how much lower the panel is while the bar is open

    engine::RectBox* GetPanel() const;
    void SetupScreen() const;
    void SetPanel(bool isReset) const;
    engine::Vec2 FitFor(engine::Vec2 screen) const;
    DESCRIBED(MoveObject, panelScale, panels, content, scaleFor9_16, scaleFor3_4, scaleFor2_3, moveValue)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnDisabled() override { messages_.Clear(); }
    void OnMoveMenu(const Message& message);
    float rest_ = 0;  // height of the content
    engine::Tween move_;
    MessageSubscriptions messages_;
};

}  // namespace game
