#pragma once
// The small components that loading screens are made of.
#include "engine/scene/Component.h"
#include "engine/time/Task.h"

namespace engine {
class Image;
class Label;
class ProgressBar;
class Sprite;
}  // namespace engine

namespace game {

struct LoadingIconConfig;

// A bar that glides to its percentage, with an icon that turns as it goes and a line of text.
class LoadingBarController : public engine::Component {
public:
    engine::Ref<engine::ProgressBar> _slider;
    engine::Ref<engine::Entity> _rotatingIcon;
    engine::Ref<engine::Label> _percentText;
    engine::Ref<engine::Label> _numberText;  // the percentage by itself
    float _animationDuration = 0.5f;
    std::string _loadingTextFormat = "Loading... ";  // {0} is the percentage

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

// Covers its box with the splash background of this build.
class LoadingBackground : public engine::Component {
public:
    engine::Ref<engine::Image> _backgroundImage;  // none: its own
    DESCRIBED(LoadingBackground, _backgroundImage)

private:
    void OnCreated() override;
};

// Shows the splash logo of this build.
class LogoLoadingScreen : public engine::Component {
public:
    engine::Ref<engine::Image> _backgroundImage;  // none: its own
    DESCRIBED(LogoLoadingScreen, _backgroundImage)

private:
    void OnCreated() override;
};

// Shows another mascot each time.
class RandomMascotLoadingUI : public engine::Component {
public:
    engine::Ref<engine::Image> _mascotImage;
    std::vector<engine::Ref<engine::Sprite>> _mascotSprites;
    DESCRIBED(RandomMascotLoadingUI, _mascotImage, _mascotSprites)

private:
    void OnEnabled() override;
};

// One icon of the song loading screen, with its label.
class LoadingIconView : public engine::Component {
public:
    engine::Ref<engine::Image> icon;
    engine::Ref<engine::Entity> labelContainer;
    engine::Ref<engine::Label> label;

    void Init(const LoadingIconConfig& config);  // changes nothing while its picture is not in the sprite cache
    void ChangeLabel(const std::string& text) const;
    engine::Task<> LoadImg(std::string resource);
    DESCRIBED(LoadingIconView, icon, labelContainer, label)
};

// Fills the icons of the song loading screen from remote configuration, unless it has been shown already.
class SongLoadingScreenConfig : public engine::Component {
public:
    std::vector<engine::Ref<LoadingIconView>> iconviews;

    void Init();
    static bool IsImagesReady();
    DESCRIBED(SongLoadingScreenConfig, iconviews, Init)

private:
    void OnEnabled() override;
    bool hasInit = false;
};

}  // namespace game
