#pragma once
#include "game/config/tables/ConfigArtistDiscovery.h"
#include "game/discovery/rows/BaseSearchItem.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

class SongCover;

// The portrait and name of an artist.
class ArtistSearchItem : public BaseSearchItem<ConfigArtistDiscoveryItem> {
public:
    engine::Ref<SongCover> _webImage;
    engine::Ref<engine::Label> _singerName;

    void OnArtistClicked();
    DESCRIBED(ArtistSearchItem, _webImage, _singerName, OnArtistClicked)

private:
    void Show() override;
};

}  // namespace game
