#pragma once
// Corrections for notches, tablets and tall phones. Each component acts on its own object.
#include "engine/base/math/Math.h"
#include "game/kit/singletons/SceneSingleton.h"
#include "game/ui/widgets/DetectNotchScreen.h"

namespace game {

enum class ScaleScreenType : int { FullHD = 0, Ipad = 1, Promax = 2 };

// Shifts an object of the world on a screen with a notch.
class ChangePositionOnNotchScreen : public engine::Component {
public:
    engine::Vec2 PosOffset{0};
    NotchScreenOrientaton GameOrientation = NotchScreenOrientaton::Portrait;
    DESCRIBED(ChangePositionOnNotchScreen, PosOffset, GameOrientation)

private:
    void OnFirstFrame() override;
};

// Shifts objects by one offset on screens with a notch and by another on the rest.
class FixPositionIPX : public engine::Component {
public:
    struct ObjectPositionInfo {
        engine::Ref<engine::Entity> Target;
        engine::Vec3 DeltaChange{0}, DeltaChangeForNotch{0};
        DESCRIBED(ObjectPositionInfo, Target, DeltaChange, DeltaChangeForNotch)
    };
    std::vector<ObjectPositionInfo> FixPositonObjects;
    DESCRIBED(FixPositionIPX, FixPositonObjects)

private:
    void OnFirstFrame() override;
};

// The class of the device by its size and shape, decided once a run.
class DetectScreenSize : public MonoSingleton<DetectScreenSize> {
public:
    ScaleScreenType GetScreenType() const { return scaleScreenType; }
    static float DeviceDiagonalSizeInInches();
    DESCRIBED(DetectScreenSize)

private:
    void OnCreated() override;
    ScaleScreenType scaleScreenType = ScaleScreenType::FullHD;
};

// Scales objects by the class of the device.
class ScaleForIPad : public engine::Component {
public:
    std::vector<engine::Ref<engine::Entity>> listScaleObjects;
    DESCRIBED(ScaleForIPad, listScaleObjects)

private:
    void OnEnabled() override;
};

// Shrinks its object on a screen of about 3 to 4.
class ResizeTablet : public engine::Component {
public:
    static constexpr float TABLET_RATIO = 0.75f;
    float scaleSize = 0.8f;
    static bool Approximation(float a, float b, float tolerance) { return std::abs(a - b) < tolerance; }
    DESCRIBED(ResizeTablet, scaleSize)

private:
    void OnFirstFrame() override;
};

// Scales a button's effect to the display.
class EffectButton : public engine::Component {
public:
    DESCRIBED(EffectButton)

private:
    void OnEnabled() override;
};

}  // namespace game
