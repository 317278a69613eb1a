// For play scripts: "do profile" writes into the log what the player has done so far.
#include <fmt/format.h>

#include "engine/host/ScriptCommands.h"
#include "game/kit/composition/GameService.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/currency/CurrencyService.h"
#include "game/player/level/IPlayerLevelService.h"
#include "game/player/level/PlayerLevelRewardService.h"
#include "game/player/log/LogActionService.h"

namespace game {
namespace {

void Report(const std::string& line) { LogV2::Log("profile", line, true); }

void ReportProfile(std::span<const std::string>) {
    PlayerDataService& service = PlayerDataService::Instance();
    const PlayerDataModel& player = service.GetPlayerData();
    for (const auto& [id, song] : player.new_song_data) {
        Report(fmt::format("song {}: plays {}, stars {}, crowns {}, score {}", id, song->playedCount, song->star,
                           song->crown, song->score));
    }
    std::string history = "history:";
    for (const SongHistoryData& played : player.listSongPlayed) history += fmt::format(" {}", played.songID);
    Report(history);
    Report(fmt::format("level {}, experience {}", player.levelNew, player.xp));
    Report(fmt::format("starts {}, songs tapped {}, videos {}", GlobalService::CountSongStart(),
                       service.GetTappedCount(), LogActionService::Instance().GetLogAction().video_ads));

    auto* purse = FindGameService<CurrencyService<CurrencyType>>();
    const auto* level = FindGameService<IPlayerLevelService>();
    const auto* rewards = FindGameService<IPlayerLevelRewardService>();
    if (!purse || !level || !rewards) return;
    Report(fmt::format("coins {}, journey at {} and {}, {}", purse->GetCurrencyBalance(CurrencyType::Coin),
                       level->GetPlayerLevel(), level->GetCurrentExp(),
                       rewards->HasCacheReward() ? "a reward waits" : "nothing waits"));
}

AT_LOAD(engine::AddScriptCommand("profile", &ReportProfile));

}  // namespace
}  // namespace game
