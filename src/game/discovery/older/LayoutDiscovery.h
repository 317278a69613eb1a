#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"
#include "game/discovery/DiscoveryCategories.h"
#include "game/discovery/SongListDiscovery.h"
#include "game/home/tabs/ITabContent.h"
#include "game/kit/bus/MessageBus.h"

namespace engine {
class CanvasGroup;
class Label;
}  // namespace engine

namespace game {

class DiscoveryScrollview;
class GridListDiscovery;
class SearchLayout;
class SongCover;
struct GenreDataModel;

// The older discovery tab. Over its rows lie a grid, a song list and the search, in this order; it shows the topmost
// that is open, and opens the same ones again when the player comes back from a song.
class LayoutDiscovery : public engine::Component, public IDiscoveryContent {
public:
    engine::Ref<engine::CanvasGroup> bigScrollGroup, gridGroup, songGroup, searchGroup;
    engine::Ref<DiscoveryScrollview> rows;
    engine::Ref<GridListDiscovery> gridList;
    engine::Ref<SongListDiscovery> songList;
    engine::Ref<SearchLayout> searchLayout;
    engine::Ref<SongCover> header;  // shows the picture of a party
    engine::Ref<engine::Entity> MusicNoteInfo;
    engine::Ref<engine::Label> txtUnlock;

    bool Navigate(const std::vector<std::string>& paths, bool skipAnim) override;
    void PressedBackKey() override;

    void ShowGrid(E_DISCOVERY kind, bool skipAnim);
    void HideGrid();
    void ShowSongList(SongPage page, bool skipAnim);
    void HideSongList();
    void ShowDifficulty(DifficultyState state, bool skipAnim);
    void SetSearchShown(bool shown);
    void ShowMusicNoteInfo(int unlockShard);
    void OnClickCloseMusicNote();

    // --- taps on tiles
    void OnAlbumChosen(const AlbumPtr& album, const DiscoveryCategory& model);
    void OnArtistChosen(const ArtistPtr& artist, const DiscoveryCategory& model);
    void OnGenreChosen(const std::shared_ptr<GenreDataModel>& genre, const DiscoveryCategory& model);

    DESCRIBED(LayoutDiscovery, bigScrollGroup, gridGroup, songGroup, searchGroup, rows, gridList, songList,
              searchLayout, header, MusicNoteInfo, txtUnlock, HideGrid, HideSongList, OnClickCloseMusicNote)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFirstFrame() override;
    void ShowHeader() const;
    void ShowTopPage(bool skipAnim);
    bool NavigateToAlbum(std::span<const std::string> path, bool skipAnim);
    bool NavigateToGenre(std::span<const std::string> path, bool skipAnim);
    DiscoveryCategory ModelOf(E_DISCOVERY kind) const;
    void ResetState();
    void SaveState();
    void CheckPreviousState();

    MessageSubscriptions always_, whileEnabled_;
    bool isShowGrid_ = false, isShowSonglist_ = false, isShowSearch_ = false;
};

}  // namespace game
