// Parts of the interface that answer to fingers anywhere near them.
#pragma once
#include "engine/input/Key.h"
#include "engine/motion/Curve.h"
#include "game/effects/designer/Tools.h"

namespace engine {
class Label;
class RectBox;
}  // namespace engine

namespace game {

// Draws an effect under every finger, and another one where it leaves. It stands in a canvas.
class GlobalTapFx : public engine::Component {
public:
    engine::Ref<engine::RectBox> startObjectPrefab, releaseObjectPrefab;  // they pulse with a TransformOverDuration
    float startDuration = 0.2f, releaseDuration = 0.35f;
    engine::Ref<engine::Label> debugText;
    DESCRIBED(GlobalTapFx, startObjectPrefab, releaseObjectPrefab, startDuration, releaseDuration, debugText)

private:
    struct TapData {
        engine::Ref<engine::Entity> effect;
        double startTime = 0;
    };
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDisabled() override;
    void ProcessTapBegan(const engine::Touch& touch);
    void ProcessTapEndedOrCanceled(const engine::Touch& touch);
    engine::Entity& Spawn(const engine::RectBox& prefab, std::string name, engine::Vec2 onScreen) const;
    void SetFxPosition(engine::Entity& effect, engine::Vec2 onScreen) const;
    void DestroyCurrentFxInstance(int finger);
    void UpdateDebugText() const;

    engine::Ref<engine::Entity> parentCanvas;
    std::map<int, TapData> activeTaps;
};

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
    // Those on the canvas are known; others may join.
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

// An image that grows and takes a tint near a press. At rest it is disabled.
class SpringyObjectEffect : public engine::Component {
public:
    engine::Vec3 directionAtMaxPress{0, -100, 0};
    engine::Vec3 minScaleAtMaxPress{1}, maxScaleAtMaxPress{1.2f};
    engine::Gradient colorGradientAtMaxPress{{{0, {1, 0, 0, 1}}, {1, {0, 0, 1, 1}}}};
    float springStiffness = 200;
    engine::Curve directionMapping = engine::Curve::Straight(0, 1);
    engine::Curve scaleMapping = engine::Curve::Straight(0, 1), colorMapping = engine::Curve::Straight(0, 1);
    float maxAllowedDeltaTime = 0.0333f;

    void SetManager(SpringEffectManager* manager) { _myManager = manager; }
    // Where the press would push it. The object itself stays where it is.
    engine::Vec3 TargetLocalPosition() const;
    DESCRIBED(SpringyObjectEffect, directionAtMaxPress, (directionMapping, Mark::Replaced), minScaleAtMaxPress,
              maxScaleAtMaxPress, (colorGradientAtMaxPress, Mark::Replaced), springStiffness,
              (scaleMapping, Mark::Replaced), (colorMapping, Mark::Replaced), maxAllowedDeltaTime)

private:
    struct Drawn {
        engine::Vec3 scale;
        engine::Color tint;
    };
    void OnCreated() override;
    void OnFrame() override;
    std::optional<float> PressStrength() const;  // none out of reach

    engine::Ref<SpringEffectManager> _myManager;
    engine::Vec3 _originalLocalScale{1}, push_{0};
    engine::Color _originalColor;
    std::optional<Drawn> drawn_;  // for this press
};

}  // namespace game
