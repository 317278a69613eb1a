#include "game/ui/widgets/SmallWidgets.h"

#include "engine/ui/UiTweens.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameInfo.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/Singleton.h"
#include "game/session/audio/AudioEffectManager.h"
#include "platform/browser/Browser.h"

namespace game {

void AlphaHitImage::OnCreated() {
    if (!_img) return engine::LogError("AlphaHitImage: Image component is not assigned.");
    _img->leastAlpha = _alphaThreshold;
    _img->takesTouches = true;
}

void SpriteButton::Init() {
    if (!objBtnScale) objBtnScale = Owner();
    originScale = objBtnScale->LocalScale();
}

void SpriteButton::ScaleTo(engine::Vec3 scale) {
    scale_.Kill();
    if (objBtnScale) scale_ = engine::ScaleTo(*objBtnScale, scale, duration);
}

void SpriteButton::OnPointerClick(const engine::PointerEvent&) {
    ScaleTo(originScale);
    OnButtonClicked();
}

void SlideToggle::SetState(bool on) {
    isOn = on;
    if (BGOn) BGOn->SetActive(on);
    if (!handle) return;
    const auto put = [box = handle](const float& x) {
        box->SetPivot({x, 0.5f});
        box->SetAnchors({x, 0.5f}, {x, 0.5f});
        box->SetAnchoredPosition(engine::Vec2(0));
    };
    slide_.Kill();
    slide_ = engine::TweenOf<float>(*handle, [box = handle] { return box->Pivot().x; }, put, on ? 1.0f : 0.0f, 0.3);
}

void SetAlphaInEditor::SetAlpha(float alpha) const {
    for (engine::Graphic* graphic : Owner().GetAllBelow<engine::Graphic>()) graphic->SetAlpha(alpha);
}

void Background::OnFirstFrame() {
    auto* image = Owner().Get<engine::Image>();
    const engine::Ref<engine::Sprite> sprite = Singleton::GameInfo().SplashBackgroundSprite();
    if (image && sprite) image->sprite = sprite;
}

void ComponentToggle::OnCreated() {
    const bool isSeason = Singleton::FeatureConfig().SeasonalUIConfig.IsEnabled();
    for (const engine::Ref<engine::Component>& component : seasonalComponents) {
        if (component) component->SetEnabled(isSeason);
    }
}

void SFXTrigger::PlayAudioClip(std::string key) {
    const auto found = _audioDataMap.find(key);
    if (found != _audioDataMap.end())
        AudioEffectManager::Instance().PlaySound(found->second.Clip, found->second.Volume);
}

void RateButton::OpenExternalRatingUI() {
    AnalyticsHelper::LogNormal("rating_click");
    platform::OpenUrl(Singleton::GameInfo().AppStoreUrl);
}

void UseFacebookWithConfig::OnEnabled() {
    if (!ConfigManager::Instance().GameConfigsFrb().UseFacebookLogin()) Owner().SetActive(false);
}

}  // namespace game
