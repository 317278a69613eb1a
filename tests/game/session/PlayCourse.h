/*
 * Makes up a short song and runs the whole game on it, so that tests can play from the menu to the
 * result without a real network. The chart and the sound are written to a folder that stands in
 * for a web host, and the song's addresses point there. A test usually calls Open, waits with
 * Until for Ready, lets the game play by itself and then reads the counter or the journal. Time
 * moves with the frames that the helpers run, so a condition is waited for in game seconds.
 */
#pragma once
#include <fstream>

#include "../TestRun.h"
#include "../charts/MidiWriter.h"
#include "engine/base/Log.h"
#include "engine/files/Resources.h"
#include "engine/files/Settings.h"
#include "engine/host/Device.h"
#include "engine/host/Journal.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Button.h"
#include "engine/web/Web.h"
#include "game/app/SceneManager.h"
#include "game/app/stack/SSSceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/MenuSettings.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/Counter.h"
#include "game/session/GamePlaySceneController.h"
#include "game/session/loading/LoadingInfoPanel.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/tiles/start/TileStart.h"

namespace game {

inline constexpr int kRate = 8000, kBeats = 12;  // of half a second

// The tempo makes a beat of 480 ticks last half a second, so note i falls at i / 2 seconds and the
// last at 5.5. The keys go round from 96 to 99.
inline std::string Chart() {
    MidiWriter writer;
    writer.Track("").Tempo(0, 500'000).Track("main2");
    for (int i = 0; i < kBeats; ++i) writer.Notes({{96 + i % 4, 1, i * 480, i * 480 + 240}});
    const auto bytes = writer.Track("relation").Bytes();
    return {bytes.begin(), bytes.end()};
}

// Builds a WAVE file in memory: one channel, 16 bits, 8000 samples a second. Eight seconds make
// 128,000 bytes of sound after a header of 44.
inline std::string Silence(int seconds) {
    const auto number = [](std::uint32_t value, int size) {
        std::string bytes;
        // Lowest byte first, as the format wants it; the shift is by 8 * i, and the cast keeps the
        // low byte.
        for (int i = 0; i < size; ++i) bytes += static_cast<char>(value >> 8 * i);
        return bytes;
    };
    const auto length = static_cast<std::uint32_t>(seconds * kRate * 2);
    // The size field leaves out itself and the four letters before it, hence 36 and not 44 on top
    // of the sound.
    return "RIFF" + number(length + 36, 4) + "WAVEfmt " + number(16, 4) + number(1, 2) + number(1, 2) +
           number(kRate, 4) + number(kRate * 2, 4) + number(2, 2) + number(16, 2) + "data" + number(length, 4) +
           std::string(length, '\0');
}

// The whole game, with a song of its own: twelve notes, half a second apart.
struct PlayCourse : TestRun {
    PlayCourse() { Boot(); }
    void Boot() {
        // Must come before Serve, which cannot write into a folder that is not there.
        std::filesystem::create_directories(server);
        Serve("tune.mid", Chart());
        Serve("tune.ogg", Silence(8));
        // Requests to this host are answered from the folder, so a test changes what is online by
        // serving a file again.
        engine::TheWeb().hosts.Set("songs.test", server);
        engine::TheScenes().Load("ScenesManager");
        EXPECT_TRUE(Until([] { return IsAt(Scenes::MergeSceneUI_3); }));
        Frames(2);  // it chooses its music
        engine::TheJournal().Keep();
        song->id = 7007;  // none of the game's own
        song->songName = "Tune";
        song->difficulty = "Normal";
        song->urlNoteData = "https://songs.test/tune.mid";
        song->urlAudioFile = "https://songs.test/tune.ogg";
        song->noteTimeUnit = 250;
        PlayerDataService::Instance().SetTutorialDone(true);
    }
    // Interstitials come from the first song on, as often as they are asked for.
    void AllowInterstitials() {
        ConfigManager::Instance().spinoffConfig = std::make_shared<GameSpinoffConfig>();
        ConfigManager::Instance().spinoffConfig->ISAdsInterval = 0;
        ConfigManager::Instance().spinoffConfig->me_start15_ads = false;
        engine::TheSettings().Set("ads.interstitial", "Close");
    }
    // Replaces what was there under that name. The stream closes at the end of the statement, so
    // the bytes are in place when the next request comes.
    void Serve(const std::string& name, const std::string& bytes) const {
        std::ofstream(server + "/" + name, std::ios::binary) << bytes;
    }
    template <class Test>
    bool Until(Test test, double most = 20) {
        // The test is tried before each frame, so something already true costs no time. When the
        // time is up the answer is false, without a last try.
        for (const double end = seconds + most; seconds < end;) {
            if (test()) return true;
            Frames();
        }
        return false;
    }
    void Open() {
        GlobalService::Instance().SetSongToPlay(song, "", mode, "test");
        const engine::Ref<GamePlaySceneController> before = Controller();
        SceneManager::OpenScene(Scenes::GamePlay);
        // The reference to the old controller empties when that scene is gone. Without waiting for
        // this, opening the play scene from itself would take the old one for the new.
        ASSERT_TRUE(Until([&] { return !before && IsAt(Scenes::GamePlay); }));
        Frames();
    }
    static bool IsAt(Scenes scene) {  // and it has come
        return SceneManager::CurrentScene() == scene && !SSSceneManager::Instance()->M_IsBusy();
    }
    static GamePlaySceneController* Controller() { return engine::TheWorld().FindAny<GamePlaySceneController>(); }
    // Asks for the controller and its tile first, so it can be polled while scenes are changing.
    static bool Ready() { return Controller() && Controller()->startTile && Controller()->startTile->Owner().Active(); }
    // Needs the loading panel in the scene, as do CanRetry and Retry.
    static std::string Message() { return engine::TheWorld().FindAny<LoadingInfoPanel>()->loadingMessage->text; }
    static bool CanRetry() { return engine::TheWorld().FindAny<LoadingInfoPanel>()->buttonGroup->Active(); }
    void Retry() { engine::TheWorld().FindAny<LoadingInfoPanel>()->ButtonRetry_OnClick(); }
    static void StartByItself() {
        GamePlayCore::Instance().isAutoPlay = true;
        ASSERT_TRUE(GamePlayCore::Instance().StartGame());
    }

    // The journal holds these, in this order.
    static void ExpectCourse(std::initializer_list<std::string_view> steps) {
        const auto& lines = engine::TheJournal().Lines();
        auto line = lines.begin();
        for (const std::string_view step : steps) {
            // Each search begins after the line found last, so other lines may lie between, but
            // one line cannot serve for two steps.
            line = std::find_if(line, lines.end(), [&](const std::string& l) { return l.find(step) != l.npos; });
            ASSERT_NE(line, lines.end()) << step;
            ++line;
        }
    }
    static auto CountOf(std::string_view text) {
        // Counts lines, not occurrences. Echoes are left out, or one event would count several
        // times.
        return std::ranges::count_if(engine::TheJournal().Lines(), [&](const std::string& line) {
            const bool isEcho =
                line.find(" sent     ") != line.npos || line.find(" gateway  ") != line.npos;  // of an event
            return !isEcho && line.find(text) != line.npos;
        });
    }

    // Set before the constructor's body runs, so Boot can already use the folder and the song.
    const std::string server = folder + "/server";
    std::shared_ptr<ConfigSongDataItem> song = std::make_shared<ConfigSongDataItem>();
    GAME_PLAY_MODE mode = GAME_PLAY_MODE::NORMAL;
    engine::LogCapture log;
};

}  // namespace game
