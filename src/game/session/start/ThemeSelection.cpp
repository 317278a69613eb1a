#include "game/session/start/ThemeSelection.h"

#include "engine/base/text/Text.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "engine/ui/layout/Layouts.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/abtest/ConfigABThemeSelection.h"
#include "game/themes/TileSet.h"
#include "game/tiles/choice/TileSetItem.h"

namespace game {

void ThemeSelection::Offer(engine::Entity& startTiles) {
    offersThemes_ = ConfigABThemeSelection::RunSelectionTheme();
    isOffered_ = offersThemes_ || ConfigABThemeSelection::RunSelectionThemeTiles();
    if (!isOffered_) return;
    Show();
    const auto source = engine::TheAssets().Load<engine::Template>(tileSets);
    const engine::Entity& all = engine::Copy(*source, &startTiles);
    engine::TheAssets().Release(*source);
    for (TileSet* tileSet : all.GetAllBelow<TileSet>()) {
        auto& item = *engine::Copy(itemTemplate->Owner(), &scrollView->Content()->Owner()).Get<TileSetItem>();
        item.Owner().name = "Choose" + tileSet->Owner().name;
        item.Setup(tileSet, startTiles);
        item.OnClick = {*this, [this](TileSetItem& chosen) { OnChosen(&chosen); }};
    }
}

void ThemeSelection::Choose(TileSetItem& item) {
    if (previousTileSet_) previousTileSet_->UnSelect();
    item.Select();
    previousTileSet_ = item;
    AnalyticsHelper::LogNormalAnalytic("theme_selection", "name", engine::ToLower(ChosenName()));
    ScrollTo(item);
}

std::string ThemeSelection::ChosenName() const {
    return previousTileSet_ ? previousTileSet_->GetTileSet()->Owner().name : "";
}

// Scrolls the chosen look to the middle, as far as the row can be scrolled.
void ThemeSelection::ScrollTo(const TileSetItem& item) const {
    const engine::Entity& view = scrollView->Owner();
    engine::LayoutNow(view);  // the first choice comes before the row has its places
    const float offset = view.ToLocal(item.Owner().Position()).x - engine::RectBox::Of(view)->Area().Center().x;
    scrollView->GlideTo({std::clamp(scrollView->Scroll().x + offset, 0.0f, scrollView->Room().x), 0}, 0.2);
}

}  // namespace game
