#pragma once
// What runs before the boot chain, in the scene IntroScene.
#include "engine/scene/Component.h"
#include "engine/time/Task.h"

namespace engine {
class Image;
class Skeleton;
class Sprite;
}  // namespace engine

namespace game {

enum class SplashScreenType : int { Video = 0, Animation = 1, Image = 2, Skip = 3 };

DESCRIBED_ENUM(SplashScreenType, Video, Animation, Image, Skip)

// Keeps what kind of intro was shown and for how long, until analytics runs and can be told.
struct IntroAnalytics {
    static void SaveSplashScreenType(SplashScreenType type);
    static void SaveEndSplashScreenTime(float seconds);
    static void LogEventSplashScreenInfo();  // once for each intro
};

// Shows the logo while the scene ScenesManager loads behind it.
class IntroLogo : public engine::Component {
public:
    engine::Ref<engine::Image> image;
    engine::Ref<engine::Sprite> defaultSplashSprite;  // for a build that shows no logo

    engine::Ref<engine::Skeleton> introLogo;  // an inactive figure; with one, its clip "IntroLogo" is the intro

    // Not in a run that began with ScenesManager itself, as tests and benchmarks do.
    static bool WasShown();
    DESCRIBED(IntroLogo, image, defaultSplashSprite, introLogo)

private:
    void OnFirstFrame() override { Start(Show()); }
    engine::Routine Show();
    engine::Task<> ShowSplashScreenAnimation();
};

}  // namespace game
