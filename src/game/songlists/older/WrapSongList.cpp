#include "game/songlists/older/WrapSongList.h"

#include "engine/motion/TweenValue.h"
#include "engine/ui/list/ListCell.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/songlists/list/CellView.h"
#include "game/songlists/older/SongPack.h"

namespace game {

using namespace engine;

namespace {

constexpr float kSongRow = 260, kOtherRow = 325;

}  // namespace

ItemSongType WrapSongList::GetTypeItem(const OlderRow& row) {
    using enum ItemSongType;
    constexpr ItemSongType kKinds[] = {SONG, SONG, CHARTLBL, GIFT, SONGPACK, LOCAL_SONG};
    const auto* bare = std::get_if<ItemSongType>(&row);
    return bare ? *bare : kKinds[row.index()];
}

float WrapSongList::GetSizeByType(const OlderRow& row) {
    if (const auto* pack = std::get_if<SongPack::Pack>(&row)) return SongPack::SizeOf(**pack);
    const ItemSongType kind = GetTypeItem(row);
    return kind == ItemSongType::SONG || kind == ItemSongType::LOCAL_SONG ? kSongRow : kOtherRow;
}

float WrapSongList::TopOf(std::size_t index) const {
    float top = 0;
    for (std::size_t i = 0; i < std::min(index, dataItem.size()); ++i) top += GetSizeByType(dataItem[i]);
    return top;
}

float WrapSongList::SizeOfCell(VirtualList&, int index) {
    return GetSizeByType(dataItem.at(static_cast<std::size_t>(index)));
}

ListCell* WrapSongList::FillCell(VirtualList& list, int index) {
    const OlderRow& row = dataItem.at(static_cast<std::size_t>(index));
    const Ref<Entity>* original = templates.Find(GetTypeItem(row));
    if (!original) return nullptr;
    ListCell& cell = list.Take(**original);
    if (auto* view = cell.Owner().Get<ItemInSongList>(); view && onInitializeItemRef) onInitializeItemRef(*view, row);
    return &cell;
}

void WrapSongList::loadDataByPos(float posScroll) {
    move_.Kill();
    List().SetSource(this);
    List().Reload();
    ScrollView& view = List().View();
    view.ScrollTo({0, std::clamp(posScroll, 0.0f, std::max(0.0f, view.Room().y))});
}

float WrapSongList::Position() { return List().View().Scroll().y; }

void WrapSongList::FollowSizeOf(int index, float seconds) {
    move_.Complete();
    const float from = List().SizeOf(index);
    move_ = TweenOf<float>(
        *this, [from] { return from; }, [this, index](float size) { List().SetSizeOf(index, size); },
        SizeOfCell(List(), index), seconds);
}

}  // namespace game
