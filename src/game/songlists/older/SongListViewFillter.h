#pragma once
#include "engine/base/OrderedMap.h"
#include "game/songlists/older/SongItemView.h"
#include "game/songlists/older/SongListView.h"
#include "game/songlists/older/WrapSongList.h"
#include "game/songs/table/ConfigSongData.h"

namespace engine {
class Toggle;
}  // namespace engine

namespace game {

class ItemInSongList;

// The song tab of the older menu: one kind of songs at a time, with level rewards between them, or the albums. Each
// tab is found again where it was left.
class SongListViewFillter : public SongListView {
public:
    static constexpr SongListTabType kDefaultTab = SongListTabType::SONGS;
    engine::OrderedMap<SongListTabType, engine::Ref<engine::Toggle>> tabs;

    static bool IsShown();
    static bool ShowsChart();
    static std::vector<OlderRow> RowsOf(SongListTabType tab, SongListTabCategory category);

    SongListTabType GetSongListTabType() const { return type_; }
    void SetType(SongListTabType tab);
    void SetCategory(SongListTabCategory category);
    bool SetDefaultTab();  // for the back key; false when it is there already
    void UpdateSongsList() override;
    DESCRIBED(SongListViewFillter, tabs)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void FillRow(ItemInSongList& view, const OlderRow& row) override;
    bool ShowsFavorites() const override { return type_ == SongListTabType::FARIVOTE; }
    void CachePosSongList();
    void Rebuild();  // where it was left
    float StartPosition() const;

    SongListTabType type_ = kDefaultTab;
    SongListTabCategory category_ = SongListTabCategory::ALL;
};

}  // namespace game
