#include "game/songlists/commerce/PurchasePopups.h"

#include "engine/base/text/Format.h"
#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "engine/motion/Sequence.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Toggle.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/screens/Scenes.h"
#include "game/player/PlayerDataService.h"
#include "game/songlists/StoragePermission.h"
#include "game/songs/SongTitle.h"
#include "game/songs/packs/ConfigSongPack.h"
#include "game/songs/packs/ConfigSongPackItem.h"
#include "game/songs/play/StartPlay.h"
#include "game/ui/LocalizationData.h"

namespace game {

using namespace engine;

namespace {

constexpr const char* kNotifyKey = "CACHE_TOGGLE_PUSH_NOTIFY_SONG_DISCOUNT";

void PlayAtOnce(const SongPtr& song) { StartPlay(song, {.transition = PlayTransition::None}); }

}  // namespace

void EndPremiumSongTutorial() {
    Preferences& preferences = ThePreferences();
    preferences.SetInt(TUTORIAL_BUY_PREMIUM_SONG, 0);
    preferences.Save();
}

void BuySongPopUpInShop::OnSet(const Any& data) {
    song_ = data.Or(SongPtr());
    if (song_) lblSongName->text = Format(LocalizationData::Get("373"), TitleOf(*song_));
}

void BuySongPopUpInShop::PlaySongNow() {
    if (song_) AfterStoragePermission([song = song_] { PlayAtOnce(song); });
}

void BuySongPopUpInShop::LaterPlay() {
    OnClose();
    MessageBus::Announce({MessageBusType::PlayEffectShopBuySong, {}});
}

void SongpurchasedPopup::OnSet(const Any& data) {
    EndPremiumSongTutorial();
    song_ = data.Or(SongPtr());
    if (!song_) return;
    lbl1->text = Replace(LocalizationData::Get("317"), "-", "<b>" + TitleOf(*song_) + "</b>");
    const std::vector<std::string> parts = Split(LocalizationData::Get("318"), "-");
    if (parts.size() < 2) return;
    lbl2->text = parts[0];
    lbl3->text = parts[1];
}

void SongpurchasedPopup::ClickPlay() {
    if (const SongPtr song = std::exchange(song_, nullptr)) PlayAtOnce(song);
    else OnClose();
}

void DailyDiscountSongPopUp::OnSet(const Any& data) {
    song_ = data.Or(SongPtr());
    if (!song_) return void(After(0, {this, &SSController::OnClose}));  // once it has begun to open
    lblSongName->text = TitleOf(*song_);
    lblPrice->text = Format("×{0}", SongSales::Price(*song_));
    toggleNotify->SetSilently(ThePreferences().Int(kNotifyKey, 1) == 1);
}

void DailyDiscountSongPopUp::OnClose() {
    ThePreferences().SetInt(kNotifyKey, toggleNotify->IsOn() ? 1 : 0);
    SSController::OnClose();
}

void DailyDiscountSongPopUp::BuySongDiscount() {
    if (!song_ || PlayerDataService::Instance().IsSongPurchased(song_->IdToString())) return;
    if (!SongSales::Buy(*song_, SongSales::Place::Shop)) return;
    OnClose();
    SceneManager::OpenPopup(Scenes::SongPurchasedPopup, song_);
}

void MessageBuyNewSongPopup::OnSet(const Any& data) {
    const int count = data.Or(0);
    lbl1->text = Replace(LocalizationData::Get("320"), "-", Format("<color=#00A2F4FF><b>{0}</b></color>", count));
    lbl1->Owner().SetActive(count > 0);
    lbl2->Owner().SetActive(count < 1);
}

void MessageBuyNewSongPopup::ClickOk() { SceneManager::OpenScene(Scenes::MergeSceneUI_3); }

void MessageBuyNewSongPopup::OnKeyBack() {
    if (!SceneManager::GetIsLoadingShield()) ClickOk();
}

void UnlockPupolar::OnSet(const Any& data) {
    AnalyticsHelper::LogNormalAnalytic("popular_unlock_show");
    if (const auto* pack = data.Find<ConfigSongPackItem>()) OpenState(true, SongPackRules::TrialSong(*pack));
    else OpenState(false, data.Or(SongPtr()));
}

void UnlockPupolar::OpenState(bool unlock, SongPtr song) {
    model_ = std::move(song);
    starter_.Arm();
    ShowUnlocked(unlock);
    if (!model_) return;
    txtSongName->text = TitleOf(*model_) + " - " + model_->singerName;
    if (const std::shared_ptr<ConfigSongPack> packs = ConfigManager::Instance().configSongPack) {
        if (const auto pack = packs->GetPackById(model_->packid)) txtValueTiket->text = Format("×{0}", pack->priceET);
    }
    if (!unlock) MessageBus::Announce({MessageBusType::fullET, {}});
}

void UnlockPupolar::ShowUnlocked(bool isUnlocked) const {
    groupLock->SetActive(!isUnlocked);
    groupUnLock->SetActive(isUnlocked);
}

void UnlockPupolar::OnUnLock() {
    const auto& packs = ConfigManager::Instance().configSongPack;
    if (!model_ || !packs || groupUnLock->OwnActive()) return;
    const auto pack = packs->GetPackContanSongId(model_->GetCorrectSongId());
    if (pack && PlayerDataService::Instance().BuySongPackByET(*pack)) {
        ShowUnlocked(true);
        MessageBus::Announce({MessageBusType::BuySongPackByET, {}});
    }
    AnalyticsHelper::LogNormalAnalytic("popular_unlock_click", "from", "popup");
}

void UnlockPupolar::playClick() {
    AfterStoragePermission({*this, [this] { starter_.Start(model_); }});
}

void VisualButtonAlbum::OnPointerUp(const PointerEvent&) {
    if (touchCallback && !std::exchange(isClicked_, true)) touchCallback();
}

}  // namespace game
