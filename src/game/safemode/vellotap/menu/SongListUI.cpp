#include "game/safemode/vellotap/menu/SongListUI.h"

#include "game/safemode/vellotap/menu/SongItemPresenter.h"

namespace game::vellotap {

void SongListUI::OnFirstFrame() {
    scrollerData->SetSource(this);
    if (_songList.empty() && SongListManager::SongList()) _songList = *SongListManager::SongList();
    scrollerData->Reload();
}

void SongListUI::UpdateSongList(SongListManager::Songs songList) {
    _songList = std::move(songList);
    scrollerData->SetSource(this);
    scrollerData->Reload();
}

engine::ListCell* SongListUI::FillCell(engine::VirtualList& list, int index) {
    engine::ListCell& cell = list.Take();
    std::make_shared<SongItemPresenter>(_songList[static_cast<std::size_t>(index)], *cell.Owner().Get<SongItemView>())
        ->Bind();
    return &cell;
}

}  // namespace game::vellotap
