#include "game/songlists/commerce/SongControllerInShop.h"

#include "engine/ui/list/VirtualList.h"
#include "game/songlists/commerce/SongItemShop.h"
#include "game/songlists/commerce/SongSales.h"

namespace game {

using namespace engine;

void SongControllerInShop::OnEnabled() {
    datasong_ = SongSales::ForSale();
    wrap->Show(static_cast<int>(datasong_.size()), {this, &SongControllerInShop::InitItem});
}

ListCell* SongControllerInShop::InitItem(VirtualList& list, int index) {
    SongItemShop& row = *list.Take().Owner().Get<SongItemShop>();
    row.songBought = {this, &SongControllerInShop::SongBought};
    row.ResetUI(datasong_.at(static_cast<std::size_t>(index)), index + 1);
    return &row;
}

void SongControllerInShop::SongBought(const SongPtr& song) {
    if (RemoveSong(datasong_, *song)) wrap->SetCount(static_cast<int>(datasong_.size()));
}

}  // namespace game
