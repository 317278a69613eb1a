#include "game/social/friends/RankingRow.h"

#include "engine/base/text/Format.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataModel.h"
#include "game/player/run/MultiplierSystem.h"
#include "game/social/friends/RankingEntry.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/helpers/ObjectExtensions.h"
#include "game/ui/images/ImageFactory.h"

namespace game {
namespace {

using LocalizationData::Get;

}  // namespace

std::string RankingRow::ConvertNumToText(int num) {
    return num < 1'000'000 ? std::to_string(num) : std::to_string(num / 1'000'000) + "M";
}

void RankingRow::Show(const RankingEntry& entry) {
    const bool hasMedal = medal && entry.rank >= 1 && entry.rank <= std::ssize(medals);
    if (medal) medal->Owner().SetActive(hasMedal);
    if (hasMedal) medal->sprite = medals[static_cast<std::size_t>(entry.rank - 1)];
    if (entry.rank > 1000 && MultiplierSystem::Instance().IsUsingMultiplier())
        Say(lbIndex, GlobalService::InterpolateRankToString(entry.rank));
    else Say(lbIndex, hasMedal ? "" : entry.rank < 1 ? "-" : ConvertNumToText(entry.rank));
    SayName(lbUserName, entry.name.empty() ? Get("social.unknown") : entry.name);
    Say(lbScore, entry.value < 0 ? "-" : engine::FormatNumber(entry.value, "N0"));
    Say(lbMultiplier, MultiplierSystem::Instance().IsUsingMultiplier() && entry.multiplier > 0
                          ? "×" + std::to_string(entry.multiplier)
                          : "");

    const int earned = entry.crowns > 0 ? entry.crowns : entry.stars;
    Say(lbLv, earned > 0 ? "" : LevelText(entry.level));
    for (int place = 0; const auto& mark : marks) {
        mark->Owner().SetActive(earned > 0);
        mark->sprite = markSprites.at((entry.crowns > 0 ? 1u : 0u) + (place++ < earned ? 0u : 2u));
    }
    SetActiveIfNotNull(own, entry.IsOwn());
    flag_.ShowFlag(flagIcon, entry.country);
    if (entry.IsOwn()) avatar_.ShowAvatar(avatar, TheProfile().avatarId);
    else if (!entry.picture.empty() && avatar) avatar_.Show(avatar, ImageFactory::Load(entry.picture));
    else avatar_.ShowAccount(avatar, entry.id, 0.2);
}

}  // namespace game
