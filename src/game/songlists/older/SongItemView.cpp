#include "game/songlists/older/SongItemView.h"

#include "engine/base/text/Format.h"
#include "engine/base/text/Text.h"
#include "engine/motion/Ease.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Toggle.h"
#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/kit/screens/Scenes.h"
#include "game/player/PlayerDataModel.h"
#include "game/player/PlayerDataService.h"
#include "game/player/records/PlayerSongModel.h"
#include "game/songlists/SongCover.h"
#include "game/songlists/SongVideoUnlock.h"
#include "game/songlists/card/SongCardUGUI.h"
#include "game/songlists/commerce/DiscountSongsService.h"
#include "game/songlists/commerce/SongSales.h"
#include "game/songlists/older/SongListViewFillter.h"
#include "game/songlists/older/parts/ItemChartControll.h"
#include "game/songlists/older/parts/PreviewButton.h"
#include "game/songlists/older/parts/SongStatusBanner.h"
#include "game/songlists/stars/StarGroupUI.h"
#include "game/songs/SongTitle.h"
#include "game/songs/SongTypes.h"
#include "game/ui/LocalizationData.h"

namespace game {

using namespace engine;

namespace {

bool IsPackType(SongTypes type) {
    using enum SongTypes;
    return IsOfPack(type) || type == PACK_DIAMOND || type == PACK_COIN || type == PACK_VIDEO;
}

bool IsForVideo(SongTypes type) { return type == SongTypes::UNLOCK_BY_VIDEO || type == SongTypes::PACK_VIDEO; }

// What the player has to do for a song that cannot be bought; empty for the others.
std::string RequirementOf(const ConfigSongDataItem& song) {
    switch (song.Types_S()) {
        case SongTypes::LEVEL: {
            const std::string text = LocalizationData::Get("198"), level = std::to_string(song.levelUnlock);
            return text.find('-') == text.npos ? text + level : Replace(text, "-", level);
        }
        case SongTypes::LEVEL_REWARD: return LocalizationData::Get("550");
        case SongTypes::PACK: return LocalizationData::Get("563");
        case SongTypes::EVENT: return LocalizationData::Get("471");
        default: return {};
    }
}

}  // namespace

bool SongItemView::IsLocked(const ConfigSongDataItem& song) {
    PlayerDataService& player = PlayerDataService::Instance();
    if (player.IsSongPurchased(song.IdToString())) return false;
    const PlayerDataModel& profile = player.GetPlayerData();
    if (profile.Level() < song.levelUnlock) return !ConfigManager::Instance().SongSuggestionOption().isInAbtest;
    return song.levelUnlock < 0 && !SongCardUGUI::CheckSongUnlock(song);  // what a video has opened stays open
}

void SongItemView::OnEnabled() {
    for (const MessageBusType type : {MessageBusType::LogedIntoServer, MessageBusType::LanguageChanged})
        messages_.Add(type, {*this, [this](const Message&) { RefreshItemView(); }});
}

void SongItemView::Show(SongPtr song, int index) {
    model_ = std::move(song);
    index_ = index;
    RefreshItemView();
}

void SongItemView::RefreshItemView() {
    if (!model_) return;
    Owner().name = model_->songName;
    lbSongTitle->text = TitleOf(*model_);
    lbAuthor->text = ArtistOf(*model_);
    lbIndex->text = IsPackType(model_->Types_S()) ? "" : std::to_string(index_);
    cover->Show(model_);
    preview->Show(model_);
    SetAnimBtnPlay(false);

    const bool isCharted = model_->IsSongChart() && SongListViewFillter::ShowsChart();
    normalUI->SetActive(!isCharted);
    ChartUI->Owner().SetActive(isCharted);
    if (isCharted) ChartUI->SetData(*model_->chartData);

    isLock_ = IsLocked(*model_);
    eventSafeObj->SetActive(isLock_ && model_->IsSafe() && !model_->UnlockWithVideo());
    lbSafePercent->text = FormatNumber(model_->offer < 1 ? model_->offer : model_->offer / 100, "P0");
    ShowLock(isCharted);
    ShowWayToUnlock();
    ShowRecord();
}

void SongItemView::ShowRecord() const {
    const std::shared_ptr<PlayerSongModel> record = PlayerDataService::Instance().GetSongData(model_.get());
    notification->SetActive(!record && !isLock_);
    stars->Owner().SetActive(record && !isLock_);
    bannerSongStatus->Show(record ? "" : model_->difficulty);
    if (!record) return;
    if (SceneManager::CurrentScene() == Scenes::ResultUI) stars->PlayAnimation(record->star, record->crown);
    else stars->SetupStarIcons(record->star, record->crown);
}

void SongItemView::ShowLock(bool isCharted) const {
    btnPlaySong->SetActive(!isLock_);
    levelRankingBG->SetActive(!isLock_);
    favorite->Owner().SetActive(!isLock_);
    favorite->SetSilently(PlayerDataService::Instance().GetPlayerData().IsFavorite(model_->GetCorrectSongId()));
    lbSongTitle->color.a = isLock_ && !isCharted ? 0.5f : 1;
    imgBG->color.a = isLock_ ? lbSongTitle->color.a : IsPackType(model_->Types_S()) ? 0.75f : 1;
}

void SongItemView::ShowWayToUnlock() const {
    const SongTypes type = model_->Types_S();
    const bool forDiamonds = type == SongTypes::RUBY || type == SongTypes::PACK_DIAMOND;
    const bool forCoins = type == SongTypes::COIN || type == SongTypes::PACK_COIN;
    lblRequied->text = isLock_ ? RequirementOf(*model_) : "";
    btnBuySong->SetActive(isLock_ && (forDiamonds || forCoins || IsForVideo(type)));
    discountSongObj->SetActive(isLock_ && forDiamonds &&
                               model_->id == DiscountSongsService::Instance().IdSongDiscount());
    rubyIcon->SetActive(forDiamonds);
    coinIcon->SetActive(forCoins);
    videoIcon->SetActive(IsForVideo(type));
    if (IsForVideo(type)) priceRuby->text = LocalizationData::Get("31");
    else if (const int price = SongSales::Price(*model_); price > 0) priceRuby->text = Format("×{0}", price);
    else priceRuby->text = LocalizationData::Get("songlists.free");
}

void SongItemView::SetAnimBtnPlay(bool active) {
    pulse_.Kill();
    btnPlaySong->SetLocalScale(Vec3{1});
    if (active) pulse_ = ScaleTo(*btnPlaySong, 1.12f, 0.4).SetEase(Ease::InOutSine).SetLoops(-1, LoopKind::Yoyo);
}

void SongItemView::OnSongItemClicked() {
    if (model_ && OnSongSelected) OnSongSelected(model_);
}

void SongItemView::OnSongBuyItemClicked() {
    if (!model_) return;
    if (IsForVideo(model_->Types_S())) SongVideoUnlock::Instance().Ask({.song = model_, .play = OnSongSelected});
    else if (OnTryToBuySong) OnTryToBuySong(*this);
}

void SongItemView::ToggleFavouriteChange(bool isOn) {
    if (!model_) return;
    PlayerDataService::Instance().GetPlayerData().SetFavorite(model_.get(), isOn, "songlist");
    if (isInFavorites && !isOn) MessageBus::Announce({MessageBusType::ResetSongsList, {}});
}

void SongItemView::ShowLevelRanking() { MessageBus::Announce({MessageBusType::LevelRankingClick, model_}); }

}  // namespace game
