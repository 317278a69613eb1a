#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
}

namespace game {

class ThemeShopItem;

enum class ThemeShopItemState : int { NONE = 0, UNLOCKED = 1, LOCKED = 2 };

// What a card of the theme shop shows.
struct ThemeShopItemData {
    std::string themeId;
    ThemeShopItemState state = ThemeShopItemState::NONE;
    engine::Delegate<void(ThemeShopItem&)> OnClick = {};
    std::string coverUrl = {};  // of a template theme; the others have an icon
    bool isSelected = false, isLoading = false;
    float progress = 0;
};

// A card of the theme shop.
class ThemeShopItem : public engine::Component {
public:
    engine::Ref<engine::Entity> borderLine, borderUnlock, borderLock, adIcon, checkIcon;
    engine::Ref<engine::Image> downloadProgress, bgImageIcon;

    void Init(std::shared_ptr<ThemeShopItemData> shown);
    const std::string& ThemeID() const { return data->themeId; }
    void UpdateState() const;
    void SetState(ThemeShopItemState state) const;
    void SetForceShowLock(bool force);  // it looks locked although it is not
    void UpdateOnProgress(float progress) const;
    void OnClickTheme();
    void PlayRewardPulse(float upScale, float upDuration, float downDuration);

    DESCRIBED(ThemeShopItem, borderLine, borderUnlock, borderLock, adIcon, checkIcon, downloadProgress, bgImageIcon,
              OnClickTheme)

private:
    void OnDisabled() override;
    engine::Task<> UpdateBackground();

    std::shared_ptr<ThemeShopItemData> data;
    std::string _coverRequestThemeId;
    engine::Tween _rewardPulseSequence;
    bool _forceShowLockVisual = false;
};

// A cell of two cards.
class ThemeShopDoubleItem : public engine::Component {
public:
    std::vector<engine::Ref<ThemeShopItem>> themeShopItems;
    void SetUp(const std::vector<std::shared_ptr<ThemeShopItemData>>& shown) const;
    ThemeShopItem* GetItemAtIndex(int index) const;  // null when there is no such card
    DESCRIBED(ThemeShopDoubleItem, themeShopItems)
};

}  // namespace game
