#pragma once
#include "game/app/stack/SSController.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace game {

class LoadingBarController;
struct ConfigSongDataItem;

// The splash screen: the boot chain's display, and at its end the one who sends a new player into the first song and a
// returning one home. The scene stack takes it away when that screen is there.
class SplashSceneUGUI : public SSController {
public:
    engine::Ref<LoadingBarController> _loadingBar;
    engine::Ref<engine::Label> message;  // what went wrong, in place of the bar
    engine::Ref<engine::Entity> retryButton;
    engine::Ref<engine::Entity> canvasLayer;  // snow, in its season
    engine::Ref<engine::Entity> loadingVFX;
    engine::Ref<engine::Image> loadingBg, loadingImage;  // show a party's pictures
    engine::Ref<engine::Image> logo, background;
    engine::Ref<engine::Entity> _bgDefault, _bgCustom;
    std::vector<engine::Ref<engine::Entity>>
        arrObjectHideDefault;  // texts, which are hidden until the language is known

    static SplashSceneUGUI* me();  // null when it is gone
    static engine::Event<>& OnGameFinishedLoading();

    void Initialize();
    void OnLanguageChosen();
    void CalculateLoadingProgress();
    void ShowMessage(std::string text);  // until the next progress
    void ShowRetryButton();
    void HideRetryButton();
    void EnterGame();

    void OnEnableFS() override;
    void OnKeyBack() override {}
    DESCRIBED(SplashSceneUGUI, _loadingBar, message, retryButton, canvasLayer, loadingVFX, loadingBg, loadingImage,
              logo, background, _bgDefault, _bgCustom, arrObjectHideDefault)

private:
    void OnCreated() override;
    void OnDisabled() override;
    void ShowWords(bool show) const;
    void CheckShowIntro();
};

}  // namespace game
