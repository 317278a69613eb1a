/*
 * Offers one pack in a panel and hides the panel once the pack is bought. Init has to supply the
 * pack first; until then clicks do nothing.
 */
#include "game/songlists/older/SongPackPromoteView.h"

#include "engine/base/text/Format.h"
#include "engine/ui/Label.h"
#include "game/songlists/SongCover.h"
#include "game/songlists/commerce/SongSales.h"
#include "game/songs/SongTitle.h"
#include "game/songs/packs/ConfigSongPackItem.h"

namespace game {

using namespace engine;

void SongPackPromoteView::Init(SongPack::Pack pack) {
    dataPack_ = std::move(pack);
    SongPackRules::CheckUnlockSong(*dataPack_);
    title->text = TitleOf(*dataPack_);
    description->text = DescriptionOf(*dataPack_);
    price->text = Format("×{0}", dataPack_->priceDiamond);
    btnDiamond->SetActive(SongPackRules::IsForSale(*dataPack_));
    icon->Show(dataPack_->coverimage);
}

void SongPackPromoteView::buyPackWithDiamond() {
    // The panel stays open if the purchase fails, and OnBG_Click relies on that to tell the
    // outcome.
    if (dataPack_ && SongPackRules::Buy(*dataPack_, "shop_offer")) Owner().SetActive(false);
}

void SongPackPromoteView::OnBG_Click() {
    if (!dataPack_) return;
    buyPackWithDiamond();
    // Being switched off is the sign that the purchase succeeded, so only then is it announced.
    // The click below is logged either way.
    if (!Owner().OwnActive()) MessageBus::Announce({MessageBusType::OnPurchasedAlbum, "songpack"});
    SongPackRules::LogClick("purchase", *dataPack_);
}

}  // namespace game
