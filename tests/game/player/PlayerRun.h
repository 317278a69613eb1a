#pragma once
#include "../TestRun.h"
#include "engine/host/Journal.h"
#include "engine/host/ScriptCommands.h"
#include "game/config/ConfigManager.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/tutorial/SkipTutorial.h"

namespace game {

// A player seven hours east of Greenwich, at ten in the morning, on a device whose clock the test turns.
struct PlayerRun : TestRun {
    PlayerRun() { Begin(); }
    void Begin() {
        engine::TheClock().utcTicks = [this] { return now.ticks; };
        engine::TheClock().zoneTicks = [this](std::int64_t) { return Hours(zone).ticks; };
        engine::TheJournal().Keep();
        MessageBus::Instance().Initialize();
        TheSkipTutorial().isSkipped = false;
    }
    void NextRun() {
        TestRun::NextRun();
        Begin();
    }

    static engine::TimeSpan Hours(int count) { return engine::TimeSpan::FromHours(count); }
    static PlayerDataService& Service() { return PlayerDataService::Instance(); }
    static PlayerDataModel& Player() { return Service().GetPlayerData(); }
    static GlobalService& Global() { return GlobalService::Instance(); }

    // Songs 1 to `count` become the catalogue; the content service knows them as "z1" and so on.
    static SongList Catalogue(int count) {
        SongList songs;
        for (int id = 1; id <= count; ++id) {
            songs.push_back(std::make_shared<ConfigSongDataItem>());
            songs.back()->id = id;
            songs.back()->zrmID = "z" + std::to_string(id);
        }
        const auto table = std::make_shared<ConfigSongData>();
        table->SetData(songs);
        ConfigManager::Instance().SetConfigSongData(table);
        return songs;
    }
    static std::vector<int> IdsOf(const SongList& songs) {
        std::vector<int> ids;
        for (const SongPtr& song : songs) ids.push_back(song->id);
        return ids;
    }
    // Sets the song to play, an hour after the one before.
    void Choose(const SongPtr& song, GAME_PLAY_MODE mode = GAME_PLAY_MODE::NORMAL) {
        now = now + Hours(1);
        Global().SetSongToPlay(song, "DEFAULT", mode, "");
    }

    // Runs a command of the play scripts.
    static void Do(const std::string& command, const std::vector<std::string>& words) {
        engine::FindScriptCommand(command)(words);
    }
    static auto Noted(std::string_view text) {
        return std::ranges::count_if(engine::TheJournal().Lines(),
                                     [&](const std::string& line) { return line.find(text) != line.npos; });
    }
    // The messages of that type from here on; they come with the frames.
    const std::vector<Message>& Hear(MessageBusType type) {
        MessageBus::Instance().Subscribe(type, {[this](const Message& message) { heard.push_back(message); }});
        return heard;
    }

    engine::DateTime now = engine::DateTime::Of(2026, 12, 18, 3, 0, 0, engine::DateKind::Utc);
    int zone = 7;
    std::vector<Message> heard;
};

}  // namespace game
