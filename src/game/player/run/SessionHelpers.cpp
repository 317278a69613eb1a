// Small helpers that screens and the play share.
#include "engine/base/json/Json.h"
#include "engine/base/math/Random.h"
#include "engine/base/text/Format.h"
#include "engine/draw/Screen.h"
#include "engine/files/Preferences.h"
#include "engine/files/Resources.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/ABTestManager.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/features/EffectFeatures.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/GlobalService.h"
#include "game/songs/summary/ConfigSongDataSummary.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/songs/zrm/ZrmHelper.h"

namespace game {
namespace {
constexpr const char* kHapticSetting = "USER_HAPTIC_SETTING";
}  // namespace

float GlobalService::GetScaleOptimizedForPortrait() {
    constexpr float kPortrait = 9.0f / 16;
    const engine::Vec2 size = engine::TheScreen().Size();
    return 1 - std::abs(kPortrait - size.x / size.y);
}

bool GlobalService::IsFixedPerfectLine() {
    if (AbtestController::Instance().GetOptionAb("AB_PERFECT_LINE_OPTIMIZATION3") < 0) return true;
    return engine::ThePreferences().Int("PREF_IS_FIXED_PERFECT_LINE") >= 1 &&
           ABTestManager::IsABPerfectLineOptimization();
}

HapticTypeConfig GlobalService::ConfigHaptic() { return HapticTypeConfig::None; }
HapticTypeConfig GlobalService::UserHapticSetting() {
    // Players only switch haptics off and on. Which kind they feel, if any, is served.
    const bool isOff = engine::ThePreferences().Text(kHapticSetting) == engine::KeyToText(HapticTypeConfig::None);
    return isOff ? HapticTypeConfig::None : ConfigManager::Instance().GameConfigsFrb().defaultConfig.hapticTileType;
}
void GlobalService::SetUserHapticSetting(HapticTypeConfig type) {
    engine::ThePreferences().SetText(kHapticSetting, engine::KeyToText(type));
    engine::ThePreferences().Save();
}

int GlobalService::GetStylesTiles() const { return engine::ThePreferences().Int(actionPhaseThemes + "tilesStyles", 1); }
void GlobalService::SetStylesTiles(int styles) const {
    engine::ThePreferences().SetInt(actionPhaseThemes + "tilesStyles", styles);
}

void GlobalService::RandomLoadingIcon() {
    listLoadingIconId = {1, 2, 3, 4, 5};
    engine::TheRandom().Shuffle(listLoadingIconId);
}
void GlobalService::CheckRandomLoadingIcon() {
    if (listLoadingIconId.empty()) RandomLoadingIcon();
}
int GlobalService::GetLoadingIcon(int pos) const {
    return pos >= 0 && pos < std::ssize(listLoadingIconId) ? listLoadingIconId[static_cast<std::size_t>(pos)] : 1;
}

std::string GlobalService::InterpolateRankToString(int rank) {
    struct Point {
        int rank, percent;
    };
    static constexpr Point kCurve[] = {{1000, 0}, {1100, 10}, {1500, 15}, {2000, 25}, {8000, 95}};
    if (rank < kCurve[0].rank) return std::to_string(rank);
    const Point* to = std::ranges::upper_bound(kCurve, rank, {}, &Point::rank);
    const Point& from = to[-1];
    const int gained =
        to == std::end(kCurve) ? 0 : (rank - from.rank) * (to->percent - from.percent) / (to->rank - from.rank);
    return engine::Format("TOP {0}%", from.percent + gained);
}

SongPtr GlobalService::GetSongDataItemFromId(std::string_view zrmId, int id) {
    ConfigManager& config = ConfigManager::Instance();
    if (SongPtr song = config.Summary().GetSongDataItem(id)) return song;
    const auto& searched = ZrmHelper::Instance().cacheSearchSong;
    if (SongPtr song = zrmId.empty() ? nullptr : searched.Or(zrmId, nullptr)) return song;
    if (SongPtr song = searched.Or(std::to_string(id), nullptr)) return song;
    return config.configSongData() ? config.configSongData()->GetSongDataItemById(id) : nullptr;
}
SongPtr GlobalService::GetSongByID(int id, std::string_view zrmId) {
    return ZrmHelper::Instance().GetSongDataFromCache(id, zrmId);
}

void GlobalService::LoadGenreData() {
    genreData.clear();
    if (!engine::ReadJson(genreData, engine::TheResources().Read("config/genre_config", ".json").value_or(""))
             .empty()) {
        LogV2::LogError("[GlobalService] The built-in list of genres cannot be read");
    }
    engine::TheRandom().Shuffle(genreData);
}

}  // namespace game
