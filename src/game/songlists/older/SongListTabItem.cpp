/*
 * Hands a click on a tab to its list: a song type takes precedence, a category counts only without
 * one, and having neither is logged.
 */
#include "game/songlists/older/SongListTabItem.h"

#include "game/kit/logging/LogV2.h"
#include "game/songlists/older/SongListViewFillter.h"

namespace game {

namespace {

using Tab = SongListTabType;

}  // namespace

void SongListTabItem::OnClick() {
    if (songListType != Tab::NONE) songListFillter->SetType(songListType);
    else if (songListCategory != SongListTabCategory::NONE) songListFillter->SetCategory(songListCategory);
    else LogV2::LogError("tab has no type or category");
}

}  // namespace game
