#pragma once
#include "engine/scene/Asset.h"

namespace engine {
class Entity;
}

namespace game {

// The templates of the coin widgets. It can be resolved exactly while the coin feature is on.
class CurrencyServiceAssetConfig : public engine::Asset {
public:
    engine::Ref<engine::Entity> CoinTopWidgetPrefab, BuyWithCoinsButtonPrefab, CurrencyTooltipPrefab;
    DESCRIBED(CurrencyServiceAssetConfig, CoinTopWidgetPrefab, BuyWithCoinsButtonPrefab, CurrencyTooltipPrefab)
};

}  // namespace game
