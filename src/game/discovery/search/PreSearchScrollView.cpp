#include "game/discovery/search/PreSearchScrollView.h"

#include "engine/ui/layout/Layouts.h"
#include "game/config/ConfigManager.h"
#include "game/discovery/DiscoveryCategories.h"
#include "game/discovery/DiscoveryItemData.h"
#include "game/discovery/search/RecentSearchStore.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/summary/ConfigSongDataSummary.h"
#include "game/songs/zrm/ZrmHelper.h"

namespace game {

void PreSearchScrollView::SetData() {
    SongList recent;
    for (const int id : RecentSearchStore::GetIds()) {
        SongPtr song = ConfigManager::Instance().Summary().GetSongDataItem(id);
        // Searches used to find harder versions, which are chosen on their song's card.
        if (SongPtr whole = song ? song->ParentSong.lock() : nullptr) song = std::move(whole);
        if (song && !ContainsSong(recent, *song)) recent.push_back(std::move(song));
    }
    _recentRow->Owner().SetActive(!recent.empty());
    LayoutNow(_recentRow->Owner().Parent() ? *_recentRow->Owner().Parent() : Owner());
    _recentRow->InitData(*data_->FindModel(E_DISCOVERY::RECENTLY_SEARCH), std::move(recent));
    _forYouRow->InitData(*data_->FindModel(E_DISCOVERY::PLAYLIST_FOR_YOU),
                         DiscoveryItemData::GetDiscoveredForYouData());
}

}  // namespace game
