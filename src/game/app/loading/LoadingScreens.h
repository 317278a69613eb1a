#pragma once
// The small components that loading screens are made of.
#include "engine/scene/Component.h"
#include "engine/time/Task.h"

namespace engine {
class Image;
class Label;
class Sprite;
}  // namespace engine

namespace game {

struct LoadingIconConfig;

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
