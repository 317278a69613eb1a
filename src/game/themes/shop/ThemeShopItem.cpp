#include "game/themes/shop/ThemeShopItem.h"

#include "engine/motion/Sequence.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/Image.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/liveops/content/ThemeItemHelper.h"
#include "game/ui/helpers/ObjectExtensions.h"
#include "game/ui/images/ImageFactory.h"

namespace game {

void ThemeShopItem::Init(std::shared_ptr<ThemeShopItemData> shown) {
    data = std::move(shown);
    Owner().name = "Theme_" + data->themeId;
    _forceShowLockVisual = false;
    if (_coverRequestThemeId != data->themeId) UpdateBackground();
    UpdateState();
}

engine::Task<> ThemeShopItem::UpdateBackground() {
    const std::string id = _coverRequestThemeId = data->themeId;
    bgImageIcon->Owner().SetActive(false);
    const auto cover = co_await (data->coverUrl.empty() ? ThemeItemHelper::FindThemeIconAsync(id)
                                                        : ImageFactory::Load(data->coverUrl));
    if (!cover || id != _coverRequestThemeId) co_return;
    bgImageIcon->sprite = cover;
    bgImageIcon->Owner().SetActive(true);
}

void ThemeShopItem::UpdateState() const {
    const bool isKnown = data->state != ThemeShopItemState::NONE;
    const bool looksLocked = data->state == ThemeShopItemState::LOCKED || _forceShowLockVisual;
    SetActiveIfNotNull(borderLine, data->isSelected);
    SetActiveIfNotNull(borderLock, isKnown && looksLocked);
    SetActiveIfNotNull(borderUnlock, isKnown && !looksLocked);
    SetActiveIfNotNull(adIcon, looksLocked && (isKnown || data->isSelected));
    SetActiveIfNotNull(checkIcon, data->isSelected && !looksLocked);
    downloadProgress->Owner().SetActive(data->isLoading);
    UpdateOnProgress(data->progress);
}

void ThemeShopItem::SetState(ThemeShopItemState state) const {
    data->state = state;
    UpdateState();
}

void ThemeShopItem::SetForceShowLock(bool force) {
    _forceShowLockVisual = force;
    UpdateState();
}

void ThemeShopItem::UpdateOnProgress(float progress) const {
    downloadProgress->fillAmount = std::max(0.0f, 1 - progress);
}

void ThemeShopItem::OnClickTheme() {
    const auto tapped = data;
    if (tapped->OnClick) tapped->OnClick(*this);
    AnalyticsHelper::LogNormalAnalytic("theme_shop_item_click", "themeId", tapped->themeId);
}

void ThemeShopItem::PlayRewardPulse(float upScale, float upDuration, float downDuration) {
    _rewardPulseSequence.Kill();
    Owner().SetLocalScale(engine::Vec3(1));
    _rewardPulseSequence = engine::Sequence()
                               .Append(engine::ScaleTo(Owner(), upScale, upDuration).SetEase(engine::Ease::OutCubic))
                               .Append(engine::ScaleTo(Owner(), 1, downDuration).SetEase(engine::Ease::OutCubic));
}

void ThemeShopItem::OnDisabled() { _rewardPulseSequence.Kill(true); }

void ThemeShopDoubleItem::SetUp(const std::vector<std::shared_ptr<ThemeShopItemData>>& shown) const {
    for (std::size_t i = 0; i < themeShopItems.size(); ++i) {
        const bool isUsed = i < std::min<std::size_t>(2, shown.size());
        themeShopItems[i]->Owner().SetActive(isUsed);
        if (isUsed) themeShopItems[i]->Init(shown[i]);
    }
}

ThemeShopItem* ThemeShopDoubleItem::GetItemAtIndex(int index) const {
    return index >= 0 && index < std::ssize(themeShopItems) ? themeShopItems[static_cast<std::size_t>(index)].Get()
                                                            : nullptr;
}

}  // namespace game
