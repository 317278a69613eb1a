#pragma once
#include "game/discovery/rows/BaseSearchItem.h"
#include "game/player/GlobalService.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

class SongCover;

// A genre's banner.
class GenreDiscoveryItem : public BaseSearchItem<GenreDataModel> {
public:
    engine::Ref<SongCover> image;
    engine::Ref<engine::Label> genreName;

    void OnGenreClicked();
    DESCRIBED(GenreDiscoveryItem, image, genreName, OnGenreClicked)

private:
    void Show() override;
};

}  // namespace game
