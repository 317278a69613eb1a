/*
 * Shows an album that folds open into rows for its songs. SetUp binds a pack and draws everything
 * from it, so it is also called again after a purchase or a login. Whether the album is open is
 * stored in the pack's state, not in the row, and therefore survives the row being given another
 * pack. ExpendClick flips that state, turns the arrow and tells the list through expend, which can
 * then adjust the room.
 */
#include "game/songlists/older/SongPack.h"

#include "engine/base/text/Format.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/Label.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/songlists/SongCover.h"
#include "game/songlists/StoragePermission.h"
#include "game/songlists/older/SongItemView.h"
#include "game/songs/SongTitle.h"
#include "game/songs/packs/ConfigSongPackItem.h"

namespace game {

using namespace engine;

namespace {

constexpr float kFoldSeconds = 0.3f;

}  // namespace

// An open pack of 3 songs takes 325 + 3 * 260 + 30 = 1135; a closed one takes 325, however many
// songs it has.
float SongPack::SizeOf(const ConfigSongPackItem& pack) {
    return pack.state ? kClosed + kSong * static_cast<float>(pack.SongIDs().size()) + kFoot : kClosed;
}

void SongPack::OnEnabled() {
    starter_.Arm();
    messages_.Add(MessageBusType::LogedIntoServer, {*this, [this](const Message&) {
                                                        if (dataPack_) SetUp(dataPack_);
                                                    }});
}

void SongPack::SetUp(Pack pack) {
    dataPack_ = std::move(pack);
    SongPackRules::CheckUnlockSong(*dataPack_);
    Owner().name = dataPack_->albumName;
    title->text = TitleOf(*dataPack_);
    description->text = DescriptionOf(*dataPack_);
    count->text = Format("x {0}", dataPack_->SongIDs().size());
    price->text = Format("×{0}", dataPack_->priceDiamond);
    priceGroup->SetActive(SongPackRules::IsForSale(*dataPack_));
    btnTrial->SetActive(dataPack_->trialTime > 0 && !SongPackRules::IsUnlocked(*dataPack_));
    iConPack->Show(dataPack_->coverimage, SongPackRules::TrialSong(*dataPack_));
    // A turn still running would move the arrow away from the angle set next, which belongs to the
    // new pack.
    turn_.Kill();
    araw->SetLocalAngles({0, 0, dataPack_->state ? 180.0f : 0});
    ShowSongs(dataPack_->state);
}

void SongPack::ShowSongs(bool isShown) {
    childs->SetActive(isShown);
    if (!isShown) return;
    const std::vector<std::string>& ids = dataPack_->SongIDs();
    // Song rows are only ever added, then reused. After a pack of 5, a pack of 3 keeps all five
    // rows and hides the last two.
    while (listSongItem_.size() < ids.size()) {
        SongItemView& row = *Copy(*songTemplate, childs.Get()).Get<SongItemView>();
        row.OnSongSelected = {this, &SongPack::OnSongItemClicked};
        row.OnTryToBuySong = {this, &SongPack::OnTryToBuySong};
        listSongItem_.emplace_back(row);
    }
    for (std::size_t i = 0; i < listSongItem_.size(); ++i) {
        // An id for which no song is found also gives null, and its row is hidden while the others
        // keep their numbers.
        const SongPtr song = i < ids.size() ? SongPackRules::SongOf(ids[i]) : nullptr;
        listSongItem_[i]->Owner().SetActive(song != nullptr);
        listSongItem_[i]->Show(song, static_cast<int>(i) + 1);
    }
}

void SongPack::ExpendClick() {
    // Clicks during a turn are ignored. The turn is relative, so starting from a half-turned arrow
    // would leave it at a wrong angle.
    if (!dataPack_ || turn_.Playing()) return;
    dataPack_->state = !dataPack_->state;
    // Opening fills the songs before the turn starts. Closing leaves them visible until the turn
    // completes, when childs is switched off.
    if (dataPack_->state) ShowSongs(true);
    turn_ = TurnBy(*araw, {0, 0, dataPack_->state ? 180.0f : -180.0f}, kFoldSeconds)
                .OnComplete({*this, [this] { childs->SetActive(dataPack_->state); }});
    if (expend) expend(*this);
}

void SongPack::PlayTrial() {
    // The trial is logged only if it really started.
    if (dataPack_ && StartTrial())
        AnalyticsHelper::LogNormalAnalytic("Freetrial_pack_start", "SongpackID", dataPack_->id);
}

void SongPack::buyPack() {
    // Drawing the pack again updates the price and trial buttons after the purchase.
    if (dataPack_ && SongPackRules::Buy(*dataPack_, "songlist")) SetUp(dataPack_);
}

void SongPack::OnSongItemClicked(const SongPtr& song) {
    AfterStoragePermission({*this, [this, song] { starter_.Start(song); }});
}

void SongPack::OnTryToBuySong(SongItemView& row) {
    // A purchase that fails leaves the row unchanged.
    if (!SongSales::Buy(*row.Model(), SongSales::Place::SongPack)) return;
    row.RefreshItemView();
    row.SetAnimBtnPlay(true);
}

}  // namespace game
