#pragma once
#include "game/discovery/rows/BaseSearchScrollviewData.h"
#include "game/songs/packs/ConfigSongPackItem.h"

namespace game {

// A row of album cards.
class FY_AlbumScrollview : public BaseSearchScrollviewData<ConfigSongPackItem> {
public:
    void OnSeeAllClicked() override;
    DESCRIBED(FY_AlbumScrollview)

private:
    void OnCreated() override;
};

}  // namespace game
