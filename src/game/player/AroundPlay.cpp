// What the run remembers from one play to the next.
#include "engine/files/Preferences.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"

namespace game {

void GlobalService::AddSongPlayedInDay() {
    constexpr const char *kDay = "SONG_PLAYED_DAY", *kCount = "SONG_PLAYED_IN_DAY";
    engine::Preferences& kept = engine::ThePreferences();
    const std::string today = std::to_string(engine::DateTime::Now().Date().ticks);
    kept.SetInt(kCount, kept.Text(kDay) == today ? kept.Int(kCount) + 1 : 1);
    kept.SetText(kDay, today);
}

bool GlobalService::isShowFSAdsEndGameMode() const {
    const AdSongFail& setting = ConfigManager::Instance().GameConfigsFrb().ad_song_fail;
    if (!setting.isFSAdType() || PlayerDataService::Instance().GetRemoveFullAdsNoLimmit()) return false;
    return std::floor((engine::DateTime::Now() - lastTimeShowedFSRevive).TotalSeconds()) > setting.interval_end;
}

}  // namespace game
