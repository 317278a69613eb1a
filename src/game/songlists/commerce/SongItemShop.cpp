#include "game/songlists/commerce/SongItemShop.h"

#include "engine/ui/Label.h"
#include "game/songlists/SongCover.h"
#include "game/songlists/commerce/DiscountSongsService.h"
#include "game/songlists/commerce/SongSales.h"
#include "game/songlists/older/parts/InstrumentIcon.h"
#include "game/songlists/older/parts/PreviewButton.h"
#include "game/songlists/older/parts/SongStatusBanner.h"
#include "game/songs/SongTitle.h"

namespace game {

void SongItemShop::ResetUI(SongPtr song, int index) {
    model_ = std::move(song);
    Owner().name = model_->songName;
    lbName->text = TitleOf(*model_);
    lbAuthor->text = ArtistOf(*model_);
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
    const SongPtr song = model_;  // the row may show another song by the time this runs
    if (song && SongSales::Buy(*song, SongSales::Place::Shop) && songBought) songBought(song);
}

}  // namespace game
