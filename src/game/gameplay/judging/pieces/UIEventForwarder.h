#pragma once
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"

namespace engine {
class Camera;
}

namespace game {

// Passes fingers on a panel that lies over the field on to the tiles below it.
class UIEventForwarder : public engine::Component,
                         public engine::IPointerDown,
                         public engine::IPointerUp,
                         public engine::IPointerEnter,
                         public engine::IPointerExit,
                         public engine::IDrag {
public:
    engine::Ref<engine::Camera> mainCamera;       // none: that of the field
    engine::Ref<engine::Entity> activeSlideTile;  // is told when the finger comes and goes

    void OnPointerDown(const engine::PointerEvent& event) override;
    void OnDrag(const engine::PointerEvent& event) override;
    void OnPointerUp(const engine::PointerEvent& event) override;
    void OnPointerEnter(const engine::PointerEvent& event) override;
    void OnPointerExit(const engine::PointerEvent& event) override;
    void PassEventToWorld(const engine::PointerEvent& event) const;  // hits the tile there

    DESCRIBED(UIEventForwarder, mainCamera, activeSlideTile)

private:
    engine::Vec3 OnField(engine::Vec2 screen) const;
    engine::Entity* Below(engine::Vec2 screen) const;
    engine::PointerEvent OfField(const engine::PointerEvent& event) const;
    engine::Ref<engine::Entity> activeTarget;  // took the press
};

}  // namespace game
