#include "game/discovery/older/GridListDiscovery.h"

#include "engine/ui/widgets/ScrollView.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/discovery/older/DiscoveryTiles.h"
#include "game/discovery/older/LayoutDiscovery.h"
#include "game/discovery/rows/DiscoveryRow.h"
#include "game/discovery/rows/FY_AlbumScrollview.h"
#include "game/player/GlobalService.h"
#include "game/songs/genres/GenreController.h"

namespace game {

using namespace engine;

void GridListDiscovery::InitGrid(const DiscoveryCategory& model, LayoutDiscovery& layout) {
    kind_ = model.Kind();
    Owner().SetActive(true);
    SetTitle([model] { return model.Title(); });
    albums->Owner().SetActive(kind_ == E_DISCOVERY::ALBUM);
    artists->Owner().SetActive(kind_ == E_DISCOVERY::ARTIST);
    genres->Owner().SetActive(kind_ == E_DISCOVERY::GENRE);
    if (kind_ == E_DISCOVERY::ALBUM)
        return albums->InitData(model, DiscoveryExtension::Albums(), {&layout, &LayoutDiscovery::OnAlbumChosen});
    if (kind_ == E_DISCOVERY::ARTIST) {
        const int limit = ConfigManager::Instance().GameConfigsFrb().artistLimit;
        return artists->InitData(model, FirstOf(DiscoveryExtension::Artists(), limit),
                                 {&layout, &LayoutDiscovery::OnArtistChosen});
    }
    GenreDiscoveryScrollview::Records all;
    for (const GenreConfigInfo& info : GenreController::SortedGenre())
        all.push_back(std::make_shared<GenreDataModel>(GenreDataModel{info.genre, info.name, info.iconrectPath}));
    genres->InitData(model, all, {&layout, &LayoutDiscovery::OnGenreChosen});
}

ScrollView& GridListDiscovery::View() const {
    return (kind_ == E_DISCOVERY::ALBUM    ? albums->loopList
            : kind_ == E_DISCOVERY::ARTIST ? artists->loopList
                                           : genres->loopList)
        ->View();
}

}  // namespace game
