/*
 * Turns a reward config into the list of prizes to display, each with its icon, amount text and
 * localized name.
 */
#include "game/liveops/songrace/screens/SongRaceRewardIcons.h"

#include "engine/base/text/Format.h"
#include "game/ui/LocalizationData.h"

namespace game {

std::vector<SongRacePrize> SongRaceRewardIcons::PrizesOf(const SongRaceRewardConfig& config) const {
    std::vector<SongRacePrize> prizes;
    const auto add = [&](int amount, const auto& icon, const std::string& text, const char* name) {
        // An amount of 0 or less adds no entry, so the list may be empty.
        if (amount >= 1) prizes.push_back({icon, text, LocalizationData::Get(name)});
    };
    // Songs and coins must stay in front: BuildBubbleContents counts them there to move them to
    // the end.
    add(config.SongReward, song, "×" + std::to_string(config.SongReward), "race.song");
    add(config.CoinReward, coins, engine::Format("×{0:N0}", config.CoinReward), "item.Coin");
    add(config.AvatarReward, avatar, "×" + std::to_string(config.AvatarReward), "race.avatar");
    add(config.ReviveReward, revive, LocalizationData::Fill("amount.minutes", {{"{0}", config.ReviveReward}}),
        "race.revive");
    return prizes;
}

}  // namespace game
