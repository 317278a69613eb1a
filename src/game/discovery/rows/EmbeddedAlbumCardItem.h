#pragma once
#include "game/discovery/rows/BaseSearchItem.h"
#include "game/kit/container/Construction.h"
#include "game/kit/container/Injected.h"
#include "game/songs/packs/ConfigSongPackItem.h"

namespace game {

class MoveTextBox;
class SignalBus;
class SongCover;

// An album's song list has opened, or was closed again.
struct OnAlbumClicked {
    bool IsBack = false;
};

// The card of an album: its cover, its name, and the covers of its first songs.
class EmbeddedAlbumCardItem : public BaseSearchItem<ConfigSongPackItem>, public Injected<EmbeddedAlbumCardItem> {
public:
    engine::Ref<SongCover> _webImage;
    engine::Ref<MoveTextBox> _songName, _authorName;  // the album's name, and how many songs it has
    std::vector<engine::Ref<SongCover>> _embeddedSongs;

    void Construct(SignalBus* signalBus) { signalBus_ = signalBus; }
    void OnAlbumClicked();
    DESCRIBED(EmbeddedAlbumCardItem, _webImage, _songName, _authorName, _embeddedSongs, OnAlbumClicked)

private:
    void Show() override;
    SignalBus* signalBus_ = nullptr;
};

}  // namespace game
