#include "game/songlists/older/SongPack.h"

#include "engine/base/text/Format.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"
#include "game/ads/AdHelper.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/AbTestModel.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/screens/Scenes.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/songlists/SongCover.h"
#include "game/songlists/StoragePermission.h"
#include "game/songlists/older/SongItemView.h"
#include "game/songs/packs/ConfigSongPackItem.h"
#include "game/ui/LocalizationData.h"

namespace game {

using namespace engine;

namespace {

constexpr float kFoldSeconds = 0.3f;

bool IsForSale(const ConfigSongPackItem& pack) {
    return pack.TypeP() == TypesPack::DIAMOND && !SongPackRules::IsUnlocked(pack);
}

void LogAlbumClick(const char* purpose, const ConfigSongPackItem& pack) {
    AnalyticsHelper::LogPairs("promote_album_click", {{"for", purpose}, {"album", pack.albumName}});
}

void AnnouncePurchase() { MessageBus::Announce({MessageBusType::OnPurchasedAlbum, "songpack"}); }

}  // namespace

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
    Owner().name = title->text = dataPack_->albumName;
    description->text = dataPack_->description;
    count->text = Format("x {0}", dataPack_->SongIDs().size());
    price->text = Format("×{0}", dataPack_->priceDiamond);
    priceGroup->SetActive(IsForSale(*dataPack_));
    btnTrial->SetActive(dataPack_->trialTime > 0 && !SongPackRules::IsUnlocked(*dataPack_));
    iConPack->Show(dataPack_->coverimage, SongPackRules::TrialSong(*dataPack_));
    turn_.Kill();
    araw->SetLocalAngles({0, 0, dataPack_->state ? 180.0f : 0});
    ShowSongs(dataPack_->state);
}

void SongPack::ShowSongs(bool isShown) {
    childs->SetActive(isShown);
    if (!isShown) return;
    const std::vector<std::string>& ids = dataPack_->SongIDs();
    while (listSongItem_.size() < ids.size()) {
        SongItemView& row = *Copy(*songTemplate, childs.Get()).Get<SongItemView>();
        row.OnSongSelected = {this, &SongPack::OnSongItemClicked};
        row.OnTryToBuySong = {this, &SongPack::OnTryToBuySong};
        listSongItem_.emplace_back(row);
    }
    for (std::size_t i = 0; i < listSongItem_.size(); ++i) {
        const SongPtr song = i < ids.size() ? SongPackRules::SongOf(ids[i]) : nullptr;
        listSongItem_[i]->Owner().SetActive(song != nullptr);
        listSongItem_[i]->Show(song, static_cast<int>(i) + 1);
    }
}

void SongPack::ExpendClick() {
    if (!dataPack_ || turn_.Playing()) return;
    dataPack_->state = !dataPack_->state;
    if (dataPack_->state) ShowSongs(true);
    turn_ = TurnBy(*araw, {0, 0, dataPack_->state ? 180.0f : -180.0f}, kFoldSeconds)
                .OnComplete({*this, [this] { childs->SetActive(dataPack_->state); }});
    if (expend) expend(*this);
}

void SongPack::PlayTrial() {
    if (dataPack_ && StartTrial())
        AnalyticsHelper::LogNormalAnalytic("Freetrial_pack_start", "SongpackID", dataPack_->id);
}

void SongPack::buyPack() {
    if (dataPack_ && SongPackRules::Buy(*dataPack_, "songlist")) SetUp(dataPack_);
}

void SongPack::OnSongItemClicked(const SongPtr& song) {
    AfterStoragePermission({*this, [this, song] { starter_.Start(song); }});
}

void SongPack::OnTryToBuySong(SongItemView& row) {
    if (!SongSales::Buy(*row.Model(), SongSales::Place::SongPack)) return;
    row.RefreshItemView();
    row.SetAnimBtnPlay(true);
}

void SongPackUGUI::SetUp(Pack pack) {
    SongPack::SetUp(pack);
    const bool isFavorites = pack->id == ConfigSongPackItem::kFavorites;
    if (isFavorites) title->text = LocalizationData::Get("262");
    description->text = isFavorites ? "" : pack->description;
    favoriteIcon->SetActive(isFavorites);
    objBtnUnlock->SetActive(false);
    hand->SetActive(false);
    const GameConfigFirebase& remote = ConfigManager::Instance().GameConfigsFrb();
    snow->SetActive(remote.showXmasHat2);
    bgImage->Owner().SetActive(!pack->backgroundUrlspecial.empty());
    if (!pack->backgroundUrlspecial.empty()) bgImage->Show(pack->backgroundUrlspecial);
    if (notifyIcon) notifyIcon->SetActive(false);
    const AbTestModel* test = AbtestController::Instance().GetModelAb("AB_FREE_TRIAL_SONGLIST");
    const bool forVideo = btnTrial->OwnActive() && SongPackRules::IsPopular(*pack) && test && test->focusOp == 0;
    btnTrialWithVideo->SetActive(forVideo);
    if (forVideo) btnTrial->SetActive(false);
}

std::array<Vec3, 3> SongPackUGUI::GetVector3sForOnboarding() const {
    hand->SetActive(true);
    return {top->Position(), bot->Position(), hand->Position()};
}

void SongPackUGUI::LogTrialClick() const {
    if (SongPackRules::IsPopular(*DataPack()))
        AnalyticsHelper::LogNormalAnalytic("popular_trial_click", "from", DataPack()->albumName);
}

void SongPackUGUI::PlaySongTrial(bool isFree) {
    GlobalService& session = GlobalService::Instance();
    session.detailedSongLocation = session.GetDetailSongLoc(1, "");
    if (isFree) SongPack::PlayTrial();
    else StartTrial();
    LogAlbumClick("trial", *DataPack());
}

void SongPackUGUI::PlayTrial() {
    if (!DataPack() || DataPack()->SongIDs().empty()) return;
    LogTrialClick();
    PlaySongTrial(true);
}

void SongPackUGUI::OnTrialWithAds_Click() {
    if (!DataPack() || DataPack()->SongIDs().empty()) return;
    LogTrialClick();
    video_.Clear();
    video_.Add(MessageBusType::TrialSong, {*this, [this](const Message& message) {
                                               if (DataPack()->FindSongIndex(message.data.Or(std::string())) == 0)
                                                   PlaySongTrial(false);
                                               video_.Clear();
                                           }});
    AdHelper::TrialSongWithVideo(DataPack()->SongIDs().front(), "Album");
}

void SongPackUGUI::buyPack() {
    const Pack pack = DataPack();
    if (!pack) return;
    if (SongPackRules::Buy(*pack, "songlist")) {
        AnnouncePurchase();
        SetUp(pack);
        AnalyticsHelper::LogPairs("album_purchased", {{"from", "album_tab"}, {"album", pack->albumName}});
    }
    LogAlbumClick("purchase", *pack);
}

void SongPackUGUI::OnFullET() {
    if (!DataPack() || !SongPackRules::IsPopular(*DataPack())) return;
    priceGroup->SetActive(false);
    objBtnUnlock->SetActive(true);
}

void SongPackUGUI::UnLockClick() {
    if (!DataPack() || !PlayerDataService::Instance().BuySongPackByET(*DataPack())) return;
    SetUp(DataPack());
    SceneManager::OpenPopup(Scenes::UnlockPopularPopup, DataPack());
    AnalyticsHelper::LogNormalAnalytic("popular_unlock_click", "from", "menu");
}

void SongPackPromoteView::Init(SongPack::Pack pack) {
    dataPack_ = std::move(pack);
    SongPackRules::CheckUnlockSong(*dataPack_);
    title->text = dataPack_->albumName;
    description->text = dataPack_->description;
    price->text = Format("×{0}", dataPack_->priceDiamond);
    btnDiamond->SetActive(IsForSale(*dataPack_));
    icon->Show(dataPack_->coverimage);
}

void SongPackPromoteView::buyPackWithDiamond() {
    if (dataPack_ && SongPackRules::Buy(*dataPack_, "shop_offer")) Owner().SetActive(false);
}

void SongPackPromoteView::OnBG_Click() {
    if (!dataPack_) return;
    buyPackWithDiamond();
    if (!Owner().OwnActive()) AnnouncePurchase();
    LogAlbumClick("purchase", *dataPack_);
}

}  // namespace game
