/*
 * Gives the song tests their fixture and small helpers for building songs and comparing lists by
 * id. Install makes a table of numbered songs, keeps it in the fixture and hands the same object
 * to ConfigManager, so a test and the code it examines look at one table. The static helpers work
 * on the shared player data, preferences and journal.
 */
#pragma once
#include <fstream>

#include "../TestRun.h"
#include "engine/base/json/Json.h"
#include "engine/files/Preferences.h"
#include "engine/host/Journal.h"
#include "engine/host/ScriptCommands.h"
#include "game/config/ConfigManager.h"
#include "game/player/PlayerDataService.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {

inline SongPtr Song(int id, int levelUnlock = 0) {
    auto song = std::make_shared<ConfigSongDataItem>();
    song->id = id;
    song->levelUnlock = levelUnlock;
    return song;
}

using Ids = std::vector<int>;
inline Ids IdsOf(const SongList& songs) {
    Ids ids;
    for (const SongPtr& song : songs) ids.push_back(song->id);
    return ids;
}

// A run with a main table of the test's own.
struct SongRun : TestRun {
    SongRun() {
        engine::TheJournal().Keep();
        Player();  // before there are songs, or the first one would be a gift
    }

    // Songs 1 to `count`.
    SongList Install(int count, const std::function<void(ConfigSongDataItem&)>& fill = [](auto&) {}) {
        SongList songs;
        // Fill runs before SetData gets the list, so whatever the table works out from its rows
        // sees the filled values.
        for (int id = 1; id <= count; ++id) fill(*songs.emplace_back(Song(id)));
        // A new table for each call, so a second Install does not add to the first.
        table = std::make_shared<ConfigSongData>();
        table->SetData(songs);
        ConfigManager::Instance().SetConfigSongData(table);
        return songs;
    }
    // As a play script does: Do("feature", {"PromoteNewSongs", "{'enabled': true}"})
    static void Do(const std::string& command, const std::vector<std::string>& words) {
        engine::FindScriptCommand(command)(words);
    }
    static PlayerDataModel& Player() { return PlayerDataService::Instance().GetPlayerData(); }
    static void Earn(int id, int stars, int crowns = 0) {
        // The model takes crowns before stars, the reverse of the order here.
        Player().UpdateSongDataScore(id, crowns, stars, 100, false, "");
    }
    static void LiveIn(const std::string& country) {
        engine::ThePreferences().SetText("gm_tool_force_country", country);
    }
    static bool Noted(std::string_view text) { return engine::TheJournal().Has(text); }

    // ASSERT_TRUE can stand only in a function that returns void, so Wait, which returns a value,
    // goes through this wrapper.
    void Until(const std::function<bool()>& isSo) { ASSERT_TRUE(TestRun::Until(isSo)); }
    template <class T>
    T Wait(engine::Task<T> task) {
        Until([&] { return task.Done(); });
        return task.Result();
    }

    std::shared_ptr<ConfigSongData> table = std::make_shared<ConfigSongData>();
    engine::LogCapture log;
};

}  // namespace game
