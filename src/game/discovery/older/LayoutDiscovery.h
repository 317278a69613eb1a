#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"
#include "engine/ui/widgets/TextField.h"
#include "game/discovery/DiscoveryCategories.h"
#include "game/discovery/SongListDiscovery.h"
#include "game/discovery/search/SongSearch.h"
#include "game/home/tabs/ITabContent.h"
#include "game/kit/bus/MessageBus.h"

namespace engine {
class CanvasGroup;
class Image;
class Label;
class ScrollView;
}  // namespace engine

namespace game {

class ArtistSearchScrollview;
class DiscoveryScrollview;
class FY_AlbumScrollview;
class GenreDiscoveryScrollview;
class LayoutDiscovery;
class ScrollerController;
class SongCover;
struct GenreDataModel;

// The page of all albums, all artists or all genres.
class GridListDiscovery : public BaseListDiscovery {
public:
    engine::Ref<FY_AlbumScrollview> albums;
    engine::Ref<ArtistSearchScrollview> artists;
    engine::Ref<GenreDiscoveryScrollview> genres;

    void InitGrid(const DiscoveryCategory& model, LayoutDiscovery& layout);
    E_DISCOVERY Kind() const { return kind_; }
    engine::ScrollView& View() const;  // of the grid that is shown
    DESCRIBED(GridListDiscovery, albums, artists, genres)

private:
    E_DISCOVERY kind_ = E_DISCOVERY::ALBUM;
};

// The search panel of the older discovery tab. It finds songs.
class SearchLayout : public engine::Component {
public:
    engine::Ref<engine::TextField> TextField;
    engine::Ref<engine::Entity> BtnClear, LayoutSearchSong, BlankLayoutPreSearch, noResults;
    engine::Ref<engine::Image> BtnRequestIcon;
    engine::Ref<ScrollerController> scrollerController;
    engine::Ref<LayoutDiscovery> layoutDiscovery;

    void OnBtnClickTextfield();
    void DoSearch(const std::string& txt);  // without the keyboard
    void OnBtnClickClearTxt();
    void OnBtnClickCancel();
    void OnRequestBtnClicked();
    void ResetState();

    DESCRIBED(SearchLayout, TextField, BtnClear, LayoutSearchSong, BlankLayoutPreSearch, noResults, BtnRequestIcon,
              scrollerController, layoutDiscovery, OnBtnClickTextfield, OnBtnClickClearTxt, OnBtnClickCancel,
              OnRequestBtnClicked)

private:
    void OnCreated() override;
    void OnDisabled() override;
    void UpdateSearchData(const std::string& txt);
    SongSearch search_;
};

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
