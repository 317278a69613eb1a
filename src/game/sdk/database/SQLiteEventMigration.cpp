#include "game/sdk/database/SQLiteEventMigration.h"

#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/app/GameInfo.h"
#include "game/kit/Singleton.h"
#include "game/player/PlayerDataService.h"
#include "game/sdk/SQLiteService.h"
#include "game/sdk/database/SQLiteTableEvent.h"

namespace game {
namespace {

using engine::ThePreferences;

constexpr const char* PREF_LAST_APP_VERSION = "PREF_LAST_APP_VERSION";
constexpr const char* PREF_DONE_MIGRATION = "PREF_DONE_MIGRATION";

struct Step {
    const char *name, *event;
    int leastStars;  // songs with fewer get no row
};
constexpr Step kSteps[] = {
    {"MigratedPassTutorial", "event_tutorial_discover_button_shown", 0},
    {"MigratedSongUnlock", "song_unlock", 0},
    {"MigratedUniqueSongStart", "unique_song_start", 0},
    {"MigratedUniqueSongEnd", "unique_song_end", 3},
    {"MigratedSongStart", "song_start", 0},
    {"MigratedSongResult", "song_result", 0},
    {"MigratedSongClick", "song_click", 0},
    {"MigratedSongAp", "song_ap", 0},
    {"MigratedMeStart", "me_start", 1},
    {"MigratedMeResult", "me_result", 1},
    {"MigratedSongEnd", "song_end", 3},
};

bool HasTable(const std::string& name) {
    return !SQLiteService().ExecuteQuery("SELECT 1 FROM sqlite_schema WHERE name = ?", {name}).rows.empty();
}

// One row for an event that was counted but never stored.
void MigrateCounted(const std::string& event) {
    if (AnalyticsHelper::GetAccumulatedCount(event, 0) < 1) return;
    const bool isStored =
        HasTable(SQLiteTableEvent::TABLE_OTHER_EVENTS) &&
        !SQLiteService().ExecuteQuery("SELECT 1 FROM OtherEvents WHERE name = ? LIMIT 1", {event}).rows.empty();
    if (!isStored) SQLiteTableEvent::Insert(event, std::nullopt);
}

void MigrateSongs(const std::string& event, int leastStars) {
    std::set<std::string> stored;
    if (HasTable(event)) {
        for (const auto& row :
             SQLiteService().ExecuteQuery("SELECT DISTINCT song_id, song_zrm_id FROM " + event).rows) {
            stored.insert(engine::Trim(row[0]).empty() ? row[1] : row[0]);
        }
    }
    stored.erase("");
    std::vector<AnalyticsParameters> rows;
    for (const auto& song : PlayerDataService::Instance().GetPlayerData().PlayerSongs()) {
        if (!song || song->star < leastStars || stored.contains(song->zrmId) || stored.contains(song->IdToString()))
            continue;
        rows.push_back({{"song_id", song->IdToString()}, {"song_zrm_id", song->zrmId}});
    }
    SQLiteTableEvent::InsertMany(event, std::move(rows));
}

}  // namespace

int SQLiteEventMigration::CompareVersion(std::string_view a, std::string_view b) {
    const auto numbers = [](std::string_view version) {
        std::vector<int> all;
        for (const std::string& part : engine::Split(version, "."))
            all.push_back(engine::ParseNumber<int>(part).value_or(0));
        while (!all.empty() && all.back() == 0) all.pop_back();
        return all;
    };
    const std::vector<int> first = numbers(a), second = numbers(b);
    return (first > second) - (first < second);
}

engine::Task<> SQLiteEventMigration::MigrateEvents() {
    const std::string version = Singleton::GameInfo().Version;
    const bool isNewer = CompareVersion(version, ThePreferences().Text(PREF_LAST_APP_VERSION, "00.000.000")) > 0;
    ThePreferences().SetText(PREF_LAST_APP_VERSION, version);
    ThePreferences().Save();
    if (!isNewer || !PlayerDataService::Instance().IsTutorialDone()) co_return;

    for (const Step& step : kSteps) {
        const std::string done = ThePreferences().Text(PREF_DONE_MIGRATION);
        if (std::ranges::count(engine::Split(done, ","), step.name) > 0) continue;
        if (SQLiteTableEvent::IsOrganizedEvent(step.event)) MigrateSongs(step.event, step.leastStars);
        else MigrateCounted(step.event);
        ThePreferences().SetText(PREF_DONE_MIGRATION, done + "," + step.name);
        ThePreferences().Save();
        co_await engine::NextFrame();
    }
}

}  // namespace game
