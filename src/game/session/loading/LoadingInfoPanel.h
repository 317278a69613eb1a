#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "engine/time/Task.h"

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine

namespace game {

// Shows how far a song is loaded, and lets the player try again or go home when that fails.
class LoadingInfoPanel : public engine::Component {
public:
    static engine::Event<>& OnButtonHomeClicked();
    static engine::Event<>& OnButtonRetryClicked();

    engine::Ref<engine::Entity> buttonGroup;
    engine::Ref<engine::ProgressBar> loadingBar;
    engine::Ref<engine::Label> loadingMessage, loadingPercent;

    engine::Task<> WaitForLoadingProgress();  // until all is loaded, whatever the bar still shows
    void HideButtons();
    bool AreButtonsShown() const;  // loading has failed, and the player has not answered
    void ButtonHome_OnClick();
    void ButtonRetry_OnClick();

    DESCRIBED(LoadingInfoPanel, buttonGroup, loadingBar, loadingMessage, loadingPercent, ButtonHome_OnClick,
              ButtonRetry_OnClick)

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnLoadingInfoUpdated(float percent, const std::string& message, bool isError);
    void ShowPercent();  // as far as the bar has come
    engine::Tween barTween_;
    float normalizedLoadingPercent_ = 0;
};

}  // namespace game
