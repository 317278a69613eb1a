#include "game/songlists/commerce/UnlockPupolar.h"

#include "engine/base/text/Format.h"
#include "engine/ui/Label.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/ConfigManager.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/PlayerDataService.h"
#include "game/songlists/StoragePermission.h"
#include "game/songs/SongTitle.h"
#include "game/songs/packs/ConfigSongPack.h"
#include "game/songs/packs/ConfigSongPackItem.h"

namespace game {

using namespace engine;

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
    txtSongName->text = TitleOf(*model_) + " - " + ArtistOf(*model_);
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

}  // namespace game
