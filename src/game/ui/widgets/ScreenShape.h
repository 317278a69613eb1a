#pragma once
// Corrections for notches, tablets and tall phones. Each component acts on its own object.
#include "engine/base/math/Math.h"
#include "game/kit/singletons/SceneSingleton.h"

namespace game {

struct Message;

enum class NotchScreenOrientaton : int { Landscape = 0, Portrait = 1 };
DESCRIBED_ENUM(NotchScreenOrientaton, Landscape, Portrait)
enum class ScaleScreenType : int { FullHD = 0, Ipad = 1, Promax = 2 };

struct NotchScreenUtils {
    // Whether the safe area leaves out the lower edge, or in landscape the left one.
    static bool IsNotchScreen(NotchScreenOrientaton orientation);
    static engine::Rect GetAreaSafe();
};

// Fits its box into the safe area, except while a banner at the top has made room already.
class DetectNotchScreen : public engine::Component {
public:
    bool skipReset = false;  // it takes no notice of the banner
    DESCRIBED(DetectNotchScreen, skipReset)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnTopBannerStatus(const Message& message);
    void Fit(bool isBannerShown) const;
};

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

// Keeps its image at a multiple of its sprite's size.
class ScaleWidthBox : public engine::Component {
public:
    float x = 1, y = 1;
    DESCRIBED(ScaleWidthBox, x, y)

private:
    void OnFrame() override;
};

// Scales a button's effect to the display.
class EffectButton : public engine::Component {
public:
    DESCRIBED(EffectButton)

private:
    void OnEnabled() override;
};

}  // namespace game
