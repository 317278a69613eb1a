#include "game/songs/counts/PlayCountSystem.h"

#include "engine/base/math/Random.h"
#include "engine/base/text/Format.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/SongFeatures.h"
#include "game/kit/Singleton.h"
#include "game/songs/loading/TheNewSongListManager.h"
#include "game/ui/LocalizationData.h"

namespace game {
namespace {

constexpr std::int64_t kFewestPlays = 1000;
constexpr int kMinFallback = 10, kMaxFallback = 20;  // places drawn for a song that the list lacks

struct Playing {
    std::int64_t figure;
    double since;
};
struct Counts {
    engine::Task<> loading;
    std::map<int, int> cacheIndex;  // by song id
    std::map<int, Playing> playingCache;
    PlayCountCurve curve;
};
engine::PerRun<Counts> counts;

const PlayCountConfigValue& Config() { return Singleton::FeatureConfig().PlayCount.Config().ConfigValue; }

std::int64_t Rounded(double value) {
    constexpr double kMost = 1e18;
    return static_cast<std::int64_t>(std::nearbyint(std::clamp(value, 0.0, kMost)));
}

engine::Task<> CacheIndexSong() {
    const CompactSongList songs = co_await TheNewSongListManager::LoadSongList();
    for (int index = 0; const CompactSongItem& song : songs) counts->cacheIndex[song.ID] = index++;
}

}  // namespace

bool PlayCountSystem::IsEnabled() { return Singleton::FeatureConfig().PlayCount.IsEnabled(); }
bool PlayCountSystem::UsesPlaying() { return Config().UsePlaying; }

PlayCountCurve& PlayCountSystem::Curve() { return counts->curve; }

bool PlayCountSystem::IsCacheLoaded() {
    if (!counts->loading) counts->loading = CacheIndexSong();
    return counts->loading.Done();
}

std::string PlayCountSystem::GetStringPlayCount(int songId) {
    const auto found = counts->cacheIndex.find(songId);
    const int position =
        1 +
        (found != counts->cacheIndex.end() ? found->second : engine::TheRandom().Int(kMinFallback, kMaxFallback + 1));
    if (!UsesPlaying()) return ToCompactString(GetPlayCount(position));
    return LocalizationData::Fill("songs.playing", {{"{0}", ToCompactString(GetPlayingCount(position))}});
}

std::int64_t PlayCountSystem::GetPlayCount(int position) {
    const PlayCountCurve& curve = Curve();
    const double place = std::max(position - 1, 0);
    const double decay = std::exp(curve.UseSqrtDecay ? -curve.SqrtDecayA * std::sqrt(place)
                                                     : -curve.InitialDecay * place / (1 + curve.DecaySlope * place));
    const double days = (engine::DateTime::UtcNow() - curve.StartTime).TotalSeconds() / (24 * 60 * 60);
    const double growth = std::pow(std::max(1 + curve.DailyGrowthRate * days, 0.0), curve.GrowthNonlinearity);
    return std::max(Rounded(Config().TopPlayCount * decay * growth), kFewestPlays);
}

std::int64_t PlayCountSystem::GetPlayingCount(int position) {
    const int key = std::max(position, 1);
    const double now = engine::TheClock().time;
    const auto cached = counts->playingCache.find(key);
    if (cached != counts->playingCache.end() && now - cached->second.since < UpdateInterval)
        return cached->second.figure;
    const PlayCountCurve& curve = Curve();
    const double decay = std::exp(-static_cast<float>(key - 1) * curve.PlayingDecayRate);
    const double chance = engine::TheRandom().Float(curve.PlayingRandomMin, curve.PlayingRandomMax);
    const std::int64_t figure =
        std::max<std::int64_t>(Rounded(decay * Config().TopPlaying * chance), curve.PlayingMinValue);
    counts->playingCache[key] = {figure, now};
    return figure;
}

std::string PlayCountSystem::ToCompactString(std::int64_t number) {
    constexpr std::pair<std::int64_t, const char*> kUnits[] = {{1'000'000'000, "B"}, {1'000'000, "M"}, {1000, "k"}};
    for (const auto& [unit, letter] : kUnits) {
        if (number < unit) continue;
        const float units = static_cast<float>(number) / static_cast<float>(unit);
        return engine::FormatNumber(units, number < 10 * unit ? "#,##0.#" : "0") + letter;
    }
    return std::to_string(number);
}

}  // namespace game
