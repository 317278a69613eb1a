#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine

namespace game {

// A bar that glides to its percentage, with an icon that turns as it goes and a line of text.
class LoadingBarController : public engine::Component {
public:
    engine::Ref<engine::ProgressBar> _slider;
    engine::Ref<engine::Entity> _rotatingIcon;
    engine::Ref<engine::Label> _percentText;
    engine::Ref<engine::Label> _numberText;  // the percentage by itself
    float _animationDuration = 0.5f;
    std::string _loadingTextFormat;  // {0} is the percentage; without a format the text only says "Loading"

    void SetProgress(float percent);
    void SetMessage(std::string text);
    DESCRIBED(LoadingBarController, _slider, _rotatingIcon, _percentText, _numberText, _animationDuration,
              _loadingTextFormat)

private:
    void OnCreated() override { Show(0); }
    void OnFrame() override;
    void Show(float part);
    float _currentProgress = 0, target_ = 0, secondsLeft_ = 0;
};

}  // namespace game
