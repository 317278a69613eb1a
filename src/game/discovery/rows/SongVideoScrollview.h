#pragma once
#include "engine/scene/Entity.h"
#include "engine/time/Routine.h"
#include "game/discovery/DiscoveryCategories.h"
#include "game/discovery/rows/BaseSearchScrollviewData.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class ListCell;
class Texture;
class VideoPlayer;
class VirtualList;
}  // namespace engine

namespace game {

class SongVideoItem;
struct Message;

// The row of song videos. One player serves all its cards and the large one: the current card shows the video, in a
// loop and with the song's preview for sound. A second player makes stills for the others, one at a time.
class SongVideoScrollview : public BaseSearchScrollviewData<ConfigSongDataItem> {
public:
    engine::Ref<engine::VideoPlayer> _videoPlayer, _previewVideoPlayer;
    std::vector<engine::Ref<engine::Entity>> _pagingButtons;  // shown with more than three songs

    void InitData(DiscoveryCategory model, SongList songs, Item::OnClick onClickItem) override;
    void RequestPlayVideo(SongVideoItem& item);  // or pauses it, if it plays
    void LendTo(SongVideoItem& largeItem);       // the video player
    void SetItemClickedData();                   // takes it back
    void BeginAnew() { resumed_ = nullptr; }     // with the first card, not with the one that played last
    SongVideoItem* Playing() const { return playing_.Get(); }

    DESCRIBED(SongVideoScrollview, _videoPlayer, _previewVideoPlayer, _pagingButtons)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;
    engine::ListCell* OnGetItemByIndex(engine::VirtualList& list, int index) override;

    engine::Routine FetchMissedVideos();
    engine::Routine AutoPlay();
    enum class Wish : std::uint8_t { Player, Row };  // whoever holds the phone, or the row by itself
    void Toggle(SongVideoItem& item, Wish wish);
    engine::Routine Play(engine::Ref<SongVideoItem> item, Wish wish);
    void Pause();
    void StopOwnPreview() const;
    void OnPlayPreview(const Message&);

    void RefreshThumbnail(SongVideoItem& item);
    engine::Routine MakeThumbnails();
    void KeepStill(const ConfigSongDataItem& song, const engine::VideoPlayer& player);
    void ShowStills();
    void OnVideoError(const SongPtr& song, const std::string& message);
    std::vector<SongVideoItem*> ShownItems() const;
    SongVideoItem* FirstToPlay() const;

    engine::Ref<SongVideoItem> playing_, beforeLarge_;
    SongPtr song_;       // whose video the main player has
    SongPtr resumed_;    // which played when another panel came, and goes on afterwards
    SongPtr stillSong_;  // whose still the second player makes
    SongList wantedStills_;
    std::map<int, engine::Ref<engine::Texture>> thumbnailCache_;  // by song; owned here
    engine::Started autoPlay_, play_, thumbnails_;
};

}  // namespace game
