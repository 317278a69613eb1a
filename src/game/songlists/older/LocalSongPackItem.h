#pragma once
#include "game/charts/imported/LocalSong.h"
#include "game/charts/imported/LocalSongPack.h"
#include "game/kit/bus/MessageBus.h"
#include "game/songlists/commerce/SongSales.h"
#include "game/songlists/list/CellView.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class Label;
class Toggle;
}  // namespace engine

namespace game {

class PreviewButton;
class StarGroupUI;

// An imported song.
class LocalSongPackItem : public ItemInSongList {
public:
    engine::Ref<engine::Label> indexText, nameText;
    engine::Ref<engine::Toggle> favoriteToggle;
    engine::Ref<PreviewButton> preview;
    engine::Ref<StarGroupUI> stars;

    // The song as a play needs it; created at the first call.
    static SongPtr SongOf(LocalSongPack::LocalSongItem& item);
    void Setup(LocalSong::Item item);
    void OnFavoriteChanged(bool isOn);
    void OnPlayClicked();
    DESCRIBED(LocalSongPackItem, indexText, nameText, favoriteToggle, preview, stars, OnFavoriteChanged, OnPlayClicked)

private:
    void OnEnabled() override;
    void OnDisabled() override { messages_.Clear(); }

    LocalSong::Item songModel_;
    SongStarter starter_;
    MessageSubscriptions messages_;
};

}  // namespace game
