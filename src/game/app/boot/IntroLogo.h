#pragma once
// What runs before the boot chain, in the scene IntroScene.
#include "engine/scene/Component.h"

namespace engine {
class Image;
class SceneLoad;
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

    // Not in a run that began with ScenesManager itself, as tests and benchmarks do.
    static bool WasShown();
    DESCRIBED(IntroLogo, image, defaultSplashSprite)

private:
    void OnFirstFrame() override { Start(Show()); }
    engine::Routine Show();
};

// Puts the built-in settings and configuration in force, and goes.
class GamePreinitializer : public engine::Component {
public:
    DESCRIBED(GamePreinitializer)

private:
    void OnFirstFrame() override;
};

}  // namespace game
