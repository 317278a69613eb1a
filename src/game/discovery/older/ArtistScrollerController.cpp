#include "game/discovery/older/LayoutDiscovery.h"
#include "game/discovery/rows/DiscoveryRow.h"
#include "game/songlists/list/CellView.h"

namespace game {

// A row of artists that scrolls sideways, as one cell of a list in the older tab.
class ArtistScrollerController : public CellView {
public:
    engine::Ref<ArtistSearchScrollview> artists;

    void Refresh() override {
        const auto* row = DataAs<DataCellListArtist>();
        LayoutDiscovery* layout = Owner().GetAbove<LayoutDiscovery>();
        if (!row) return;
        ArtistSearchScrollview::Item::OnClick onClick;
        if (layout) onClick = {layout, &LayoutDiscovery::OnArtistChosen};
        artists->InitData({.id = static_cast<int>(E_DISCOVERY::ARTIST)}, row->listArtistDataItem, onClick);
    }
    DESCRIBED(ArtistScrollerController, artists)

private:
    void OnCreated() override {}  // it takes no tap, and does not open
};

}  // namespace game
