#include "game/config/remote/NewGameplayConfig.h"

#include <charconv>

#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "game/player/PlayerDataService.h"

namespace game {

namespace {

int TappedSongs() { return PlayerDataService::IsInstanceValid() ? PlayerDataService::Instance().GetTappedCount() : 0; }

}  // namespace

NewGameplayCriteria::NewGameplayCriteria(std::string_view configString, bool generalEnabled) {
    const std::vector<std::string> parts = engine::Split(configString, ",");
    enabled = generalEnabled && (parts[0] == "true" || parts[0] == "enable" || parts[0] == "1");
    if (parts.size() < 2) return;
    const std::vector<std::string> check = engine::Split(parts[1], ":");
    checkEvent = check.front();
    std::from_chars(check.back().data(), check.back().data() + check.back().size(), userUniqueSong);
}

bool NewGameplayCriteria::IsEnable() const {
    if (!enabled) return false;
    if (checkEvent == "unique_song_start") return TappedSongs() >= userUniqueSong;
    static constexpr std::pair<std::string_view, std::string_view> counters[] = {
        {"song_result", "song_result"},  {"unique_song_end", "song_end_unique"},
        {"song_end", "song_end_normal"}, {"me_result", "me_result"},
        {"me_start", "me_start"},        {"song_start", "song_start_total"},
    };
    for (const auto& [event, preference] : counters) {
        if (event == checkEvent) return engine::ThePreferences().Int(preference) >= userUniqueSong;
    }
    return false;
}

NewGameplayCriteria NewGameplayConfig::Criteria(const char* preference, const std::string& configured) const {
    const std::string own = engine::ThePreferences().Text(preference);
    return {own.empty() ? configured : own, generalEnabled};
}

}  // namespace game
