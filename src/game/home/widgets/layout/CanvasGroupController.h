#pragma once
#include "engine/scene/Component.h"

namespace engine {
class CanvasGroup;
class GridLayout;
class RectBox;
}  // namespace engine

namespace game {

// Shows and hides a panel by the canvas group beside it. Does nothing before its object was first active.
class CanvasGroupController : public engine::Component {
public:
    // `affectGameObj`: the object is switched on or off, too; by a fade only at its end.
    void ToggleOnOff(bool isON, bool affectGameObj);
    void ToggleFadeOnOff(bool isON, float timer, bool affectGameObj);
    bool isON() const;  // it takes touches
    bool isVisible() const;
    float CanvasWidth() const;
    DESCRIBED(CanvasGroupController, ToggleOnOff, ToggleFadeOnOff)

private:
    void OnEnabled() override;
    engine::Ref<engine::CanvasGroup> mCanvasGroup;
};

// Sizes the cells of a grid so that two squares fill the width of its own box.
class ResizeItemWithGroup : public engine::Component {
public:
    static constexpr float SPACE = 30;
    engine::Ref<engine::GridLayout> group;
    DESCRIBED(ResizeItemWithGroup, group)

private:
    void OnFirstFrame() override { Start(Resize()); }
    engine::Routine Resize();
};

// Each sets the distance of one edge of a stretched box from the same edge of its parent.
namespace RectTransformExtensionsOffset {
void SetLeft(engine::RectBox& rt, float left);
void SetRight(engine::RectBox& rt, float right);
void SetTop(engine::RectBox& rt, float top);
void SetBottom(engine::RectBox& rt, float bottom);
}  // namespace RectTransformExtensionsOffset

}  // namespace game
