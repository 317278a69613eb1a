#include "game/songs/packs/PromoteAlbumHelper.h"

#include "engine/base/json/Json.h"
#include "engine/files/Preferences.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/remote/GameConfigFirebase.h"

namespace game {
namespace {

using engine::ThePreferences;

const char* TestOf(const std::string& albumId) {
    return albumId == PromoteAlbumHelper::kVoltrushAlbum ? "AB_ALBUM_VTR" : "AB_ALBUM_VIP";
}

std::optional<PromoteAlbumConfig> Listed(const std::string& albumId) {
    for (const PromoteAlbumConfig& config :
         *ConfigManager::Instance().GameConfigsFrb().defaultConfig.promoteAlbumConfigList) {
        if (config.enable && config.albumId == albumId) return config;
    }
    return {};
}

bool PassesNewThreshold(const std::vector<int>& thresholds, int value, const std::string& usedKey) {
    const auto passed = static_cast<int>(std::ranges::upper_bound(thresholds, value) - thresholds.begin());
    if (passed <= ThePreferences().Int(usedKey)) return false;
    ThePreferences().SetInt(usedKey, passed);
    ThePreferences().Save();
    return true;
}

}  // namespace

std::optional<PromoteAlbumConfig> PromoteAlbumHelper::GetAlbumConfig(const std::string& albumId) {
    const std::string option = AbtestController::Instance().GetDataOptionAb(TestOf(albumId));
    if (PromoteAlbumConfig tested; !option.empty() && engine::ReadJson(tested, option).empty()) return tested;
    return Listed(albumId);
}

bool PromoteAlbumHelper::IsActive(const std::string& albumId) {
    return AbtestController::Instance().GetOptionAb(TestOf(albumId)) >= 0 || Listed(albumId);
}

std::string PromoteAlbumHelper::SheetUrl() {
    for (const char* album : {kVoltrushAlbum, kHitSongAlbum}) {
        const auto config = GetAlbumConfig(album);
        if (config && !config->url.empty() && IsActive(album)) return config->url;
    }
    return {};
}

bool PromoteAlbumHelper::CheckSongStart(const std::string& album, int songStart) {
    const auto config = GetAlbumConfig(album);
    return config && PassesNewThreshold(config->songStart, songStart, "count_shown_album_ss_" + album);
}

bool PromoteAlbumHelper::CheckLevel(const std::string& album, int level) {
    const auto config = GetAlbumConfig(album);
    return config && PassesNewThreshold(config->level, level, "count_shown_album_lv_" + album);
}

bool PromoteAlbumHelper::HasShownAlbum(const std::string& albumId) {
    return ThePreferences().Int("has_shown_album_" + albumId) == 1;
}

void PromoteAlbumHelper::SetShowAlbum(const std::string& albumId) {
    ThePreferences().SetInt("has_shown_album_" + albumId, 1);
    ThePreferences().Save();
}

}  // namespace game
