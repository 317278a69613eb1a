#pragma once
#include "game/discovery/DiscoveryCategories.h"
#include "game/discovery/SongListDiscovery.h"

namespace engine {
class ScrollView;
}  // namespace engine

namespace game {

class ArtistSearchScrollview;
class FY_AlbumScrollview;
class GenreDiscoveryScrollview;
class LayoutDiscovery;

// The page of all albums, all artists or all genres.
class GridListDiscovery : public BaseListDiscovery {
public:
    engine::Ref<FY_AlbumScrollview> albums;
    engine::Ref<ArtistSearchScrollview> artists;
    engine::Ref<GenreDiscoveryScrollview> genres;

    void InitGrid(const DiscoveryCategory& model, LayoutDiscovery& layout);
    E_DISCOVERY Kind() const { return kind_; }
    engine::ScrollView& View() const;  // the scroll view of the grid that is shown
    DESCRIBED(GridListDiscovery, albums, artists, genres)

private:
    E_DISCOVERY kind_ = E_DISCOVERY::ALBUM;
};

}  // namespace game
