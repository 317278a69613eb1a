/*
 * Puts the coin counter under _widgetParent when created, and does nothing if the resolver, the
 * asset configuration, the template or the parent is absent.
 */
#include "game/player/currency/CoinTopWidgetAdapter.h"

#include "game/player/currency/CurrencyServiceAssetConfig.h"
#include "game/ui/LocalizationData.h"

namespace game {

void CoinTopWidgetAdapter::OnCreated() {
    const auto* assets = resolver_ ? resolver_->TryResolve<CurrencyServiceAssetConfig>() : nullptr;
    if (assets && assets->CoinTopWidgetPrefab && _widgetParent) {
        resolver_->Instantiate(*assets->CoinTopWidgetPrefab, _widgetParent.Get());
    }
}

}  // namespace game
