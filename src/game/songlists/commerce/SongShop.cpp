#include "game/songlists/commerce/SongShop.h"

#include "engine/ui/Label.h"
#include "engine/ui/list/VirtualList.h"
#include "engine/ui/widgets/Toggle.h"
#include "game/config/abtest/ABTestManager.h"
#include "game/songlists/SongCover.h"
#include "game/songlists/commerce/DiscountSongsService.h"
#include "game/songlists/commerce/SongSales.h"
#include "game/songlists/older/RowParts.h"
#include "game/songs/SongTitle.h"

namespace game {

using namespace engine;

void SongItemShop::ResetUI(SongPtr song, int index) {
    model_ = std::move(song);
    Owner().name = model_->songName;
    lbName->text = TitleOf(*model_);
    lbAuthor->text = model_->singerName;
    lbIndex->text = std::to_string(index);
    lbPrice->text = "x" + std::to_string(SongSales::Price(*model_));
    rubyIcon->SetActive(SongSales::CostsDiamonds(*model_));
    coinIcon->SetActive(!SongSales::CostsDiamonds(*model_));
    disCountObj->SetActive(model_->id == DiscountSongsService::Instance().IdSongDiscount());
    bannerSongStatus->Show(model_->difficulty);
    preview->Show(model_);
    cover->Show(model_);
    uiSpriteCategory->Show(model_->Category, SongSales::CostsDiamonds(*model_), true);
}

void SongItemShop::BuySongInShop() {
    const SongPtr song = model_;  // the row is filled anew meanwhile
    if (song && SongSales::Buy(*song, SongSales::Place::Shop) && songBought) songBought(song);
}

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

void ShopTabController::OnSet(const Any& data) {
    if (data) songsTab->Set(true);
    SwitchTab(data.Or(0));
}

void ShopTabController::SwitchTab(int tab) const {
    tabSongsObj->SetActive(tab == 0);
    tabItemsObj->SetActive(tab != 0);
}

void HandleShopShowHideController::OnFirstFrame() {
    const bool isShop = ABTestManager::OptionABShop() != 0;
    groupShop->SetActive(isShop);
    groupCurrent->SetActive(!isShop);
}

void EffectMoveInSonglist::OnEnabled() {
    messages_.Add(MessageBusType::PlayEffectShopBuySong, {*this, [this](const Message&) { run(); }});
}

}  // namespace game
