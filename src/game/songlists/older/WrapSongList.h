#pragma once
#include <variant>
#include "engine/base/OrderedMap.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"
#include "engine/ui/list/VirtualList.h"
#include "game/charts/imported/LocalSong.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/SongTypes.h"

namespace engine {
class ListCell;
}  // namespace engine

namespace game {

class ItemInSongList;
struct ConfigSongPackItem;

struct lblChartData {
    bool top = true;  // the row above the chart; otherwise the one below
};
struct LevelRewardDataInSongList {
    int levelFocus = 0;
};

// Where a test may place songs that can be tried.
struct ABSongItemTrialData {
    int SongId = 0, Index = 0;
    bool InsertCurIndex = false;
    DESCRIBED(ABSongItemTrialData, SongId, Index, InsertCurIndex)
};
struct ABTrialSongListData {
    std::vector<ABSongItemTrialData> data;
    DESCRIBED(ABTrialSongListData, data)
};
struct SongItemTrialData {
    SongPtr model;
    ABSongItemTrialData abModel;
};

// A row of the older lists. A bare kind is a row that needs nothing else.
using OlderRow = std::variant<SongPtr, ItemSongType, lblChartData, LevelRewardDataInSongList,
                              std::shared_ptr<ConfigSongPackItem>, LocalSong::Item>;

// Shows such rows in the VirtualList on its object, each in a view of its kind.
class WrapSongList : public engine::Component, public engine::IListSource {
public:
    engine::OrderedMap<ItemSongType, engine::Ref<engine::Entity>> templates;  // a row of another kind stays empty
    std::vector<OlderRow> dataItem;
    engine::Delegate<void(ItemInSongList&, const OlderRow&)> onInitializeItemRef;

    static ItemSongType GetTypeItem(const OlderRow& row);
    static float GetSizeByType(const OlderRow& row);
    float TopOf(std::size_t index) const;

    void loadDataByPos(float posScroll);  // shows the rows anew, scrolled that far
    float Position();
    void FollowSizeOf(int index, float seconds);  // that row has grown or shrunk
    engine::VirtualList& List() { return *Owner().Get<engine::VirtualList>(); }
    DESCRIBED(WrapSongList, templates)

private:
    int CountCells(engine::VirtualList&) override { return static_cast<int>(dataItem.size()); }
    float SizeOfCell(engine::VirtualList&, int index) override;
    engine::ListCell* FillCell(engine::VirtualList& list, int index) override;
    engine::Tween move_;
};

}  // namespace game
