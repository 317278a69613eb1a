#include "game/app/loading/LoadingScreens.h"

#include "engine/base/math/Random.h"
#include "engine/base/text/Text.h"
#include "engine/scene/Assets.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/ProgressBar.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameInfo.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/Singleton.h"
#include "game/player/GlobalService.h"
#include "game/ui/images/ImageFactory.h"

namespace game {
namespace {

const std::vector<LoadingIconConfig>& ConfiguredIcons() {
    return ConfigManager::Instance().GameConfigsFrb().loadingScreenConfig.icons;
}

bool HasPicture(const LoadingIconConfig& icon) {
    return icon.imageUrl.empty() || ImageFactory::Contains(icon.imageUrl);
}

}  // namespace

void LoadingBarController::SetProgress(float percent) {
    const float part = std::clamp(percent / 100, 0.0f, 1.0f);
    if (std::exchange(target_, part) != part) secondsLeft_ = _animationDuration;
}

void LoadingBarController::OnFrame() {
    if (_currentProgress == target_) return;
    const float left = std::max(0.0f, secondsLeft_ - engine::TheClock().unscaledDelta), part = left / secondsLeft_;
    Show(left > 0 ? std::lerp(target_, _currentProgress, part * part) : target_);  // slower towards the end
    secondsLeft_ = left;
}

void LoadingBarController::SetMessage(std::string text) {
    _loadingTextFormat = std::move(text);
    Show(_currentProgress);
}

void LoadingBarController::Show(float part) {
    _currentProgress = part;
    const std::string percent = std::to_string(static_cast<int>(std::nearbyint(part * 100)));
    if (_slider) _slider->Set(part);
    if (_rotatingIcon) _rotatingIcon->SetLocalAngles({0, 0, part * -720});
    if (_percentText) _percentText->text = engine::Replace(_loadingTextFormat, "{0}", percent);
    if (_numberText) _numberText->text = percent + "%";
}

void LoadingBackground::OnCreated() {
    if (!_backgroundImage) _backgroundImage = Owner().Get<engine::Image>();
    _backgroundImage->sprite = Singleton::GameInfo().SplashBackgroundSprite();
    _backgroundImage->covers = true;
}

void LogoLoadingScreen::OnCreated() {
    if (!_backgroundImage) _backgroundImage = Owner().Get<engine::Image>();
    _backgroundImage->sprite = Singleton::GameInfo().SplashLogoSprite();
}

void RandomMascotLoadingUI::OnEnabled() {
    if (_mascotSprites.empty()) return engine::LogWarning("Mascot sprites list is empty!");
    if (!_mascotImage) return engine::LogWarning("Mascot image is not assigned!");
    _mascotImage->sprite = engine::TheRandom().Pick(_mascotSprites);
}

void LoadingIconView::Init(const LoadingIconConfig& config) {
    if (!HasPicture(config)) return;
    if (icon && !config.imageUrl.empty()) icon->sprite = ImageFactory::GetWithoutCheck(config.imageUrl);
    ChangeLabel(config.label);
}

void LoadingIconView::ChangeLabel(const std::string& text) const {
    if (labelContainer) labelContainer->SetActive(!text.empty());
    if (label) label->text = text;
}

engine::Task<> LoadingIconView::LoadImg(std::string resource) {
    const engine::Ref<engine::Sprite> sprite = co_await engine::TheAssets().LoadLater<engine::Sprite>(resource);
    if (icon && sprite) icon->sprite = sprite;
}

void SongLoadingScreenConfig::OnEnabled() {
    if (!std::exchange(hasInit, true)) GlobalService::Instance().CheckRandomLoadingIcon();
}

void SongLoadingScreenConfig::Init() {
    if (std::exchange(hasInit, true)) return;
    const std::vector<LoadingIconConfig>& icons = ConfiguredIcons();
    for (std::size_t i = 0; i < std::min(icons.size(), iconviews.size()); ++i) {
        if (iconviews[i]) iconviews[i]->Init(icons[i]);
    }
}

bool SongLoadingScreenConfig::IsImagesReady() { return std::ranges::all_of(ConfiguredIcons(), HasPicture); }

}  // namespace game
