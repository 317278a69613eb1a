/*
 * Implements the parts of the loading screens: logo, mascot, and the icons of the song loading
 * screen. The icons come from remote configuration, and their pictures are taken from the sprite
 * cache, not fetched here. SongLoadingScreenConfig hands each configured icon to the view at the
 * same position.
 */
#include "game/app/loading/LoadingScreens.h"

#include "engine/base/math/Random.h"
#include "engine/scene/Assets.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameInfo.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/config/remote/MenuSettings.h"
#include "game/kit/Singleton.h"
#include "game/player/GlobalService.h"
#include "game/ui/images/ImageFactory.h"

namespace game {
namespace {

const std::vector<LoadingIconConfig>& ConfiguredIcons() {
    return ConfigManager::Instance().GameConfigsFrb().loadingScreenConfig.icons;
}

// No address means no picture to wait for, so such an icon is ready at once.
bool HasPicture(const LoadingIconConfig& icon) {
    return icon.imageUrl.empty() || ImageFactory::Contains(icon.imageUrl);
}

}  // namespace

void LogoLoadingScreen::OnCreated() {
    if (!_backgroundImage) _backgroundImage = Owner().Get<engine::Image>();
    _backgroundImage->sprite = Singleton::GameInfo().SplashLogoSprite();
}

// Picks anew at each enabling; without sprites or an image it only logs a warning.
void RandomMascotLoadingUI::OnEnabled() {
    if (_mascotSprites.empty()) return engine::LogWarning("Mascot sprites list is empty!");
    if (!_mascotImage) return engine::LogWarning("Mascot image is not assigned!");
    _mascotImage->sprite = engine::TheRandom().Pick(_mascotSprites);
}

void LoadingIconView::Init(const LoadingIconConfig& config) {
    // Returns before the label is touched, so a new label never stands beside an old picture.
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
    // Shares its flag with Init: whichever runs first keeps the other from doing its work.
    if (!std::exchange(hasInit, true)) GlobalService::Instance().CheckRandomLoadingIcon();
}

void SongLoadingScreenConfig::Init() {
    if (std::exchange(hasInit, true)) return;
    const std::vector<LoadingIconConfig>& icons = ConfiguredIcons();
    // The shorter list decides: with three icons and two views the third icon is dropped, and
    // surplus views stay as they are.
    for (std::size_t i = 0; i < std::min(icons.size(), iconviews.size()); ++i) {
        if (iconviews[i]) iconviews[i]->Init(icons[i]);
    }
}

// Also true when no icons are configured.
bool SongLoadingScreenConfig::IsImagesReady() { return std::ranges::all_of(ConfiguredIcons(), HasPicture); }

}  // namespace game
