// The profile's levels and timed rewards.
#include <fmt/format.h>

#include "game/effects/LevelUpVFXData.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/songs/Stars.h"

namespace game {
namespace {

// Levels up to `last` ask for so much experience each.
struct LevelRange {
    int last;
    int required;
};
constexpr LevelRange kRanges[] = {{5, 50},    {10, 100},  {15, 200},  {20, 300},  {25, 400},
                                  {30, 500},  {35, 750},  {40, 1000}, {45, 1200}, {50, 1500},
                                  {60, 2000}, {70, 3000}, {80, 4000}, {90, 5000}, {99, 6000}};

// The end of a time without ads is kept with the kind of date in its top two bits.
constexpr int kKindBits = 62;
std::int64_t ToBinary(engine::DateTime date) {
    return date.ticks | static_cast<std::int64_t>(static_cast<std::uint64_t>(date.kind) << kKindBits);
}
engine::DateTime FromBinary(std::int64_t stored) { return {stored & ((std::int64_t{1} << kKindBits) - 1)}; }

}  // namespace

int PlayerDataModel::ServiceLevel(int own) const {
    return service ? std::max(own, service->GetPlayerLevelAPI().value_or(own)) : own;
}
int PlayerDataModel::Level() const { return ServiceLevel(level); }
int PlayerDataModel::LevelNew() const { return ServiceLevel(levelNew); }

int PlayerDataModel::GetCurrentLevelRange() const {
    const auto* range = std::ranges::find_if(kRanges, [this](LevelRange r) { return levelNew <= r.last; });
    return range == std::end(kRanges) ? kRanges[0].last : range->last;
}
int PlayerDataModel::GetRequiredXP(int range) {
    if (range <= 0) return 0;
    const auto* found = std::ranges::find_if(kRanges, [range](LevelRange r) { return range <= r.last; });
    return found == std::end(kRanges) ? 0 : found->required;
}

int PlayerDataModel::CalculateXPForLevel(int previous, int current, int base, int additional) {
    return previous < current ? previous * base + (current - previous) * additional : current * base;
}
int PlayerDataModel::CalculateXP(int previousStars, int previousCrowns, int stars, int crowns) {
    return CalculateStarXP(previousStars, stars) + CalculateCrownXP(previousCrowns, crowns);
}
int PlayerDataModel::CalculateXP(std::string_view songId, int stars, int crowns) {
    if (stars <= 0 && crowns < 1) return 0;
    const SongRecord record = GetPlayerSongData(songId);
    return CalculateXP(record ? record->star : 0, record ? record->crown : 0, stars, crowns);
}

void PlayerDataModel::AddSongXP(std::string_view songId, int stars, int crowns) {
    AddXP(CalculateXP(songId, std::min(stars, kStars), crowns));
}
void PlayerDataModel::AddXP(int gained) {
    if (gained <= 0) return;
    xp += gained;
    CheckForLevelUp();
    NeedSave();
}
void PlayerDataModel::CheckForLevelUp() {
    const int before = levelNew;
    for (int required = NextLevelXP(); xp >= required; required = NextLevelXP()) {
        xp -= required;
        ++levelNew;
    }
    if (levelNew == before) return;
    MessageBus::AnnouceHighPriorityMessage({MessageBusType::UserLevelChanged, LevelUpVFXData{before, levelNew, false}});
}
void PlayerDataModel::MigrateToNewLevelSystem() {
    if (GetTotalStar() > 0 && xp == 0 && levelNew == 1) {
        for (const SongRecord& record : PlayerSongs()) AddSongXP(record->GetCorrectId(), record->star, record->crown);
    }
    IsMigrated = true;
}

void PlayerDataModel::ActivateNoInterAds(double minutes) {
    const engine::DateTime end =
        GlobalService::Instance().GetCurrentTimeServer() + engine::TimeSpan::FromMinutes(minutes);
    Store(SyncLocalData().NoInterAdsExpiryTime, ToBinary(end));
    LogV2::Log(fmt::format("[NoInterAds] Activated for {} minutes until {}", minutes, end.ToText("G")));
}
float PlayerDataModel::GetTimeNoFs() {
    const engine::TimeSpan left =
        FromBinary(SyncLocalData().NoInterAdsExpiryTime) - GlobalService::Instance().GetCurrentTimeServer();
    if (left.ticks > 0) return static_cast<float>(left.TotalSeconds());
    Store(SyncLocalData().NoInterAdsExpiryTime, 0);
    return 0;
}
bool PlayerDataModel::IsNoInterAdsActive() {
    std::int64_t& stored = SyncLocalData().NoInterAdsExpiryTime;
    const engine::DateTime now = GlobalService::Instance().GetCurrentTimeServer(), end = FromBinary(stored);
    const bool active = now < end;
    if (!active && stored != 0) {
        Store(stored, 0);
        LogV2::Log("[NoInterAds] Expired and cleaned up");
    }
    LogV2::Log(fmt::format("[NoInterAds] isAdsInter: {}, currentTime: {}, expiryTime: {}", active ? "True" : "False",
                           now.ToText("G"), end.ToText("G")));
    return active;
}

}  // namespace game
