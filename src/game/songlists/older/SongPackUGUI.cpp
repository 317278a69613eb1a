#include "game/songlists/older/SongPackUGUI.h"

#include "engine/ui/Label.h"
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
#include "game/songlists/commerce/SongSales.h"
#include "game/songs/packs/ConfigSongPackItem.h"
#include "game/ui/LocalizationData.h"

namespace game {

using namespace engine;

void SongPackUGUI::SetUp(Pack pack) {
    SongPack::SetUp(pack);
    const bool isFavorites = pack->id == ConfigSongPackItem::kFavorites;
    if (isFavorites) {
        title->text = LocalizationData::Get("262");
        description->text = "";
    }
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
    SongPackRules::LogClick("trial", *DataPack());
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
        MessageBus::Announce({MessageBusType::OnPurchasedAlbum, "songpack"});
        SetUp(pack);
        AnalyticsHelper::LogPairs("album_purchased", {{"from", "album_tab"}, {"album", pack->albumName}});
    }
    SongPackRules::LogClick("purchase", *pack);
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

}  // namespace game
