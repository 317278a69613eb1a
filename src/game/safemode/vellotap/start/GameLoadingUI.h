#pragma once
#include "engine/motion/Tween.h"
#include "engine/particles/Particles.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/kit/singletons/SceneSingleton.h"
#include "game/safemode/vellotap/start/SceneLoader.h"

namespace game::vellotap {

// The loading screen. Each scene of this game has one; in a scene without one nothing is shown.
class GameLoadingUI final : public MonoSingleton<GameLoadingUI> {
public:
    engine::Ref<engine::Entity> _root, _objLogo, _bgSplash, _bgLoading;
    engine::Ref<engine::Image> _progressTexture;
    engine::Ref<engine::Label> _loadingText;
    engine::Ref<engine::Particles> _particle;

    static void Show(StateLoading state);
    static void UpdateProgress(float value);  // never goes back
    static void Hide();
    static float Progress();  // the value that the bar moves towards
    DESCRIBED(GameLoadingUI, _root, _objLogo, _bgSplash, _bgLoading, _progressTexture, _loadingText, _particle)

private:
    void OnCreated() override { Instance(); }  // registers it, so that others find it
    void ShowProgress(float value);
    float _displayedProgress = 0;
    engine::Tween _progressTween;
};

}  // namespace game::vellotap
