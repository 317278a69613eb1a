#pragma once
#include "engine/scene/Component.h"
#include "game/config/features/ScreenFeatures.h"
#include "game/discovery/DiscoveryCategories.h"
#include "game/discovery/SongListDiscovery.h"
#include "game/discovery/rows/BaseSearchItem.h"
#include "game/kit/container/Injected.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/packs/ConfigSongPackItem.h"

namespace engine {
class ListCell;
class VirtualList;
}  // namespace engine

namespace game {

class Container;
class DiscoveryItemData;
struct SongBannerPromotionData;

// The content of the tab "For you": a recycling list whose rows are lists themselves.
class DiscoveryFY_Panel : public engine::Component, public Injected<DiscoveryFY_Panel> {
public:
    engine::Ref<engine::VirtualList> _loopList;  // its cells: SongRow, VideoRow, SOTDRow, AlbumRow

    // --- set by the tab
    BaseSearchItem<ConfigSongPackItem>::OnClick onClickAlbumItem;
    BaseSearchItem<ConfigSongDataItem>::OnClick onClickSongVideo;
    engine::Delegate<void(SongPage)> onSeeAllSongs;
    engine::Delegate<void()> onSeeAllAlbums;

    void Construct(DiscoveryItemData& discoveryItemData, Container* resolver);
    void InitScrollview();  // chooses songs and rows anew, and keeps its place

    DESCRIBED(DiscoveryFY_Panel, _loopList)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void PrepareData();
    engine::ListCell* OnGetItemByIndex(engine::VirtualList& list, int index);
    engine::ListCell& SongRow(E_DISCOVERY kind, const SongList& songs);
    void Refresh();  // what it shows has changed

    DiscoveryItemData* data_ = nullptr;
    Container* resolver_ = nullptr;
    std::vector<EDiscoveryRowType> activeRows_;
    SongList forYou_, videos_, songsOfTheDay_, played_;
    AlbumList albums_;
    std::shared_ptr<SongBannerPromotionData> promotion_;
    bool isStale_ = false;
};

}  // namespace game
