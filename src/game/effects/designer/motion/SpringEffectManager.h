#pragma once
#include "engine/input/Key.h"
#include "game/effects/designer/Tools.h"

namespace engine {
class RectBox;
}  // namespace engine

namespace game {

class SpringyObjectEffect;

// Finds where fingers and keys press on a canvas, and wakes the springy objects on it.
class SpringEffectManager : public engine::Component {
public:
    float contagionRadius = 100;
    Objects positionsToApplyForce;
    std::vector<int> keysToApplyForce;  // numbers of keys; each presses at the object with its index
    engine::Ref<engine::RectBox> canvasRectTransform;

    const std::vector<engine::Vec2>& ActiveForceCenters() const { return centers_; }  // in the canvas
    bool IsForceActive() const { return !centers_.empty(); }
    // Springy objects on the canvas are found by themselves; others can be added here.
    void RegisterSpringyObject(SpringyObjectEffect& object);
    void UnregisterSpringyObject(const SpringyObjectEffect& object);

    // Each presses for one frame: at the object of a key, at a point of the screen, or of the canvas.
    void TriggerPosition(engine::Key key);
    void TriggerPositionLeft() { TriggerPosition(engine::Key::Left); }
    void TriggerPositionRight() { TriggerPosition(engine::Key::Right); }
    void AddScreenPositionToForceCenters(engine::Vec2 place);
    void AddLocalPositionToForceCenters(engine::Vec2 place) { triggered_.push_back(place); }

    DESCRIBED(SpringEffectManager, contagionRadius, positionsToApplyForce, keysToApplyForce, canvasRectTransform,
              TriggerPositionLeft, TriggerPositionRight)

private:
    void OnCreated() override;
    void OnFrame() override;

    std::vector<engine::Vec2> centers_, triggered_;
    std::vector<engine::Ref<SpringyObjectEffect>> _managedSpringyObjects;
};

}  // namespace game
