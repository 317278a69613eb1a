#include "game/session/start/UIBoost.h"

#include "engine/base/text/Format.h"
#include "engine/ui/Label.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/utilities/Async.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/ItemInventory.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/SongTitle.h"
#include "game/ui/LocalizationData.h"

namespace game {

void UIBoost::OnCreated() { GamePlayCore::Instance().OnGameFirstStart += {this, &UIBoost::UseBoost}; }

void UIBoost::InitBoostUI() {
    const auto& flow = ConfigManager::Instance().GameConfigsFrb().TutorialFlow;
    PlayerDataService& player = PlayerDataService::Instance();
    if (!player.IsTutorialDone() && flow && flow->phases) return Owner().SetActive(false);
    const SongPtr song = GlobalService::Instance().CurrentSongPlay();
    textSongName->SetText(TitleOf(*song));
    textArtist->SetText(ArtistOf(*song));
    const auto record = player.GetSongData(song.get());
    ShowMarks(record ? record->star : 0, record ? record->crown : 0);
    const int best = record ? std::max({record->score, record->scoreMult, 0}) : 0;
    textHighscore->SetText(LocalizationData::Get("676", "Highscore") + ": <color=#ffff00>" +
                           engine::FormatNumber(best, "N0") + "</color>");
}

// The row of crowns takes the place of the stars with the first one.
void UIBoost::ShowMarks(int star, int crown) const {
    const auto show = [](const auto& gold, engine::Entity& gray, bool isShown, int earned) {
        gray.SetActive(isShown);
        const auto grayMarks = gray.Children();
        for (std::size_t i = 0; i < gold.size(); ++i) {
            const bool isEarned = isShown && std::cmp_less(i, earned);
            gold[i]->SetActive(isEarned);
            grayMarks.at(i)->SetActive(!isEarned);
        }
    };
    show(stars, *grayStars, crown < 1, star);
    show(crowns, *grayCrowns, crown >= 1, crown);
}

void UIBoost::UseBoost() {
    ItemInventory& owned = PlayerDataService::Instance().GetPlayerData().Inventory();
    if (isMultiplierSelected) owned.UseBoostMultiplier();
    if (isShieldSelected) owned.UseBoostShield();
    if (isCheckpointSelected) owned.UseBoostCheckpoint();
    Async::Call([] { PlayerDataService::Instance().ForceSave(true); }, 0.1f);
}

}  // namespace game
