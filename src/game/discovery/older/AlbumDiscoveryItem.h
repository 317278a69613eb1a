#pragma once
#include "game/discovery/rows/BaseSearchItem.h"
#include "game/discovery/rows/EmbeddedAlbumCardItem.h"
#include "game/songs/packs/ConfigSongPackItem.h"

namespace game {

class MoveTextBox;
class SongCover;

// An album in a row or in the grid.
class AlbumDiscoveryItem : public BaseSearchItem<ConfigSongPackItem> {
public:
    engine::Ref<SongCover> webImage;
    engine::Ref<MoveTextBox> songName, authorName;

    void OnAlbumClicked();
    void LogImpression() const;
    DESCRIBED(AlbumDiscoveryItem, webImage, songName, authorName, OnAlbumClicked, LogImpression)

private:
    void Show() override;
    void Log(const std::string& event, bool withParty) const;
};

}  // namespace game
