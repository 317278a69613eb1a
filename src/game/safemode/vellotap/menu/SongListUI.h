#pragma once
#include "engine/ui/list/VirtualList.h"
#include "game/safemode/vellotap/data/SongListManager.h"

namespace game::vellotap {

// Songs as cards. Without songs of its own it shows all.
class SongListUI final : public engine::Component, public engine::IListSource {
public:
    engine::Ref<engine::VirtualList> scrollerData;
    float _heightCell = 241;

    void UpdateSongList(SongListManager::Songs songList);
    int CountCells(engine::VirtualList&) override { return static_cast<int>(_songList.size()); }
    float SizeOfCell(engine::VirtualList&, int) override { return _heightCell; }
    engine::ListCell* FillCell(engine::VirtualList& list, int index) override;
    DESCRIBED(SongListUI, scrollerData, _heightCell)

private:
    void OnFirstFrame() override;
    SongListManager::Songs _songList;
};

}  // namespace game::vellotap
