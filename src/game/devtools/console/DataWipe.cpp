#include "game/devtools/console/DataWipe.h"

#include <fmt/format.h>

#include <filesystem>

#include "engine/files/DataFolder.h"
#include "engine/files/FileWriter.h"
#include "engine/files/Preferences.h"
#include "game/kit/logging/LogV2.h"
#include "game/sdk/SQLiteService.h"
#include "platform/servers/Routes.h"

namespace game {
namespace {

namespace fs = std::filesystem;

bool IsOurs(const fs::path& path) {
    std::error_code none;
    const fs::path data = fs::weakly_canonical(engine::TheDataFolder().Path(), none);
    const auto [end, rest] = std::ranges::mismatch(data, fs::weakly_canonical(path, none));
    return !data.empty() && end == data.end();
}

std::string Quoted(const std::string& name) {
    std::string quoted = "\"";
    for (const char c : name) quoted += c == '"' ? std::string("\"\"") : std::string(1, c);
    return quoted + "\"";
}

}  // namespace

void DeleteAllFilesAndFolders(const std::string& path, const std::string& butFile) {
    std::error_code none;
    if (!fs::is_directory(path, none)) return;
    if (!IsOurs(path)) return LogV2::LogError(path + " is no folder of the game's and is left alone");
    std::vector<fs::path> entries;
    for (const auto& entry : fs::directory_iterator(path, none)) {
        if (entry.path().filename() != butFile) entries.push_back(entry.path());
    }
    std::ranges::stable_partition(entries, [&](const fs::path& one) { return !fs::is_directory(one, none); });
    for (const fs::path& entry : entries) {
        std::error_code error;
        fs::remove_all(entry, error);
        if (error) LogV2::LogError(fmt::format("Cannot delete: {}\n--->{}", entry.string(), error.message()));
    }
}

void ClearDB() {
    SQLiteService database;
    const SQLiteResult tables = database.ExecuteQuery(
        "select name from sqlite_master where type = 'table' and name not like 'sqlite\\_%' escape '\\'");
    for (const auto& row : tables.rows) database.ExecuteNonQuery("drop table " + Quoted(row.at(0)));
    database.Vacuum();
    LogV2::Log("Executed drop all tables");
}

void DeleteDataFiles() { DeleteAllFilesAndFolders(engine::TheDataFolder().Path(), platform::servers::kStateFile); }

void ClearAllData() {
    engine::ThePreferences().DeleteAll();
    engine::ThePreferences().Save();
    ClearDB();
    engine::TheFileWriter().SealBut(engine::TheDataFolder().PathOf("preferences.json"));
    DeleteDataFiles();
}

}  // namespace game
