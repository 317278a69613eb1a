/*
 * Adds the instrument icon after the base refresh, passing category 0 unless the tab lists all
 * instruments.
 */
#include "game/songlists/older/SongItemViewFillter.h"

#include "game/songlists/older/parts/InstrumentIcon.h"

namespace game {

void SongItemViewFillter::RefreshItemView() {
    SongItemView::RefreshItemView();
    if (!Model()) return;
    iconCategory->Show(currentSongListTabCategory == SongListTabCategory::ALL ? Model()->Category : 0, false, false);
}

}  // namespace game
