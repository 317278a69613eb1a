#pragma once
#include "engine/host/Device.h"
#include "engine/ui/Canvas.h"
#include "game/kit/singletons/SingletonOf.h"

namespace game::vellotap {

// The screen as the kit sees it, and what holds for the run. The UISupport of the open scene fills it.
struct AppData : SingletonOf<AppData> {
    static constexpr const char* appId = "avatar";
    bool isTestRemote = false;
    engine::Orientation lastOrientation = engine::Orientation::Portrait;
    engine::Ref<engine::Canvas> canvas;
    engine::Ref<engine::RectBox> canvasRect;
    float ScreenWidth = 0, ScreenHeight = 0;  // of the canvas
    float WidthRatio = 1, ScreenRatio = 0;    // canvas width to 1080; screen height to width
    bool isFirstPlay = false;
    std::string sceneName = "Init", sceneParent = "Init", sceneGame = "Game";
    bool isShowBanner = false;
    float bannerHeight = 0;
    bool isActiveSimulatedNotch = false;
    bool IsRelease = true, IsAutoPlay = false, IsGodMode = false, IsShowingFPS = false;
};

}  // namespace game::vellotap
