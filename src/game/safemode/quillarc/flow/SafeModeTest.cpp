#include "game/safemode/quillarc/flow/SafeModeTest.h"

#include "engine/base/Log.h"
#include "engine/base/math/Numbers.h"
#include "engine/base/text/Format.h"
#include "engine/files/Settings.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Slider.h"
#include "game/safemode/quillarc/events/EventManager.h"
#include "game/safemode/quillarc/flow/GlobalService.h"
#include "game/safemode/quillarc/play/GameController.h"
#include "game/safemode/quillarc/songs/LevelLoader.h"
#include "game/safemode/quillarc/songs/SongDataHandle.h"
#include "game/safemode/quillarc/sound/AudioManager.h"

namespace game::quillarc {
namespace {

// The first song of the list: its results count as that song's.
SongInfoRef TutorialSong() {
    return std::make_shared<SongInfo>(SongInfo{.id = "1",
                                               .songName = "First Star",
                                               .author = "Traditional",
                                               .urlAudioFile = "https://songs.noctavia.example/first-star.ogg",
                                               .urlNoteData = "https://songs.noctavia.example/first-star.mid",
                                               .urlCover = "https://songs.noctavia.example/1_square.png",
                                               .genre = "Classical",
                                               .versionAudioFile = 1,
                                               .versionNoteData = 1});
}
const char* Answer(bool yes) { return yes ? "True" : "False"; }

}  // namespace

void SafeModeTest::OnEnabled() {
    Listen(EventManager::Subscribe<SongDataRef>(GameEvent::LoadSongComplete, {this, &SafeModeTest::OnSongLoaded}));
}

void SafeModeTest::OnFirstFrame() {
    FindParts();
    BindPanel();
    if (levelLoader) {
        levelLoader->OnLevelLoadFailed += {*this, [this](const std::string& error) {
                                               UpdateStatus("✗ Load failed: " + error);
                                               engine::LogError("Level load failed: " + error);
                                           }};
        levelLoader->OnLoadProgress +=
            {*this, [this](float part) {
                 UpdateStatus(engine::Format("Loading... {0}%", static_cast<int>(engine::RoundToEven(part * 100))));
             }};
    }
    if (audioManager) {
        audioManager->OnMusicStarted += {*this, [this] { UpdateStatus("♪ Music started"); }};
        audioManager->OnMusicStopped += {*this, [this] { UpdateStatus("Music stopped"); }};
        audioManager->OnMusicPaused += {*this, [this] { UpdateStatus("Music paused"); }};
    }
    if (isTutorial || !GlobalService::Instance() || !GlobalService::currentSongInfo()) LoadLocalSong();
    else if (levelLoader) levelLoader->LoadLevel(GlobalService::currentSongInfo());
}

void SafeModeTest::FindParts() {
    if (!levelLoader) levelLoader = GetWorld().FindAny<LevelLoader>();
    if (!audioManager) audioManager = AudioManager::Instance();
    if (!songDataHandle) songDataHandle = GetWorld().FindAny<SongDataHandle>();
}

void SafeModeTest::BindPanel() {
    if (panel) panel->SetActive(engine::TheSettings().Bool("developer.keys"));
    if (loadTestSongButton) loadTestSongButton->clicked += {this, &SafeModeTest::LoadTestSong};
    if (volumeSlider) volumeSlider->SetSilently(audioManager ? audioManager->MusicVolume() : 0.7f);
    if (!audioManager) return;
    AudioManager* audio = audioManager.Get();
    if (playMusicButton) playMusicButton->clicked += {audio, &AudioManager::PlayBackgroundMusic};
    if (pauseMusicButton) pauseMusicButton->clicked += {audio, &AudioManager::PauseBackgroundMusic};
    if (stopMusicButton) stopMusicButton->clicked += {*audio, [audio] { audio->StopBackgroundMusic(true); }};
    if (volumeSlider) volumeSlider->changed += {audio, &AudioManager::SetMusicVolume};
}

// Every song that is loaded starts by itself.
void SafeModeTest::OnSongLoaded(const SongDataRef&) { Start(StartGame()); }
engine::Routine SafeModeTest::StartGame() {
    co_await engine::Seconds(GameController::INTRO_TIME);
    engine::Log("StartGame");
    EventManager::Publish(GameEvent::OnGameStart);
}

SongInfoRef SafeModeTest::TestSong() const {
    return std::make_shared<SongInfo>(SongInfo{.id = testSongId,
                                               .songName = testSongName,
                                               .urlAudioFile = testAudioUrl,
                                               .urlNoteData = testNoteUrl,
                                               .versionAudioFile = 1,
                                               .versionNoteData = 1});
}
void SafeModeTest::LoadTestSong() {
    if (!levelLoader) return engine::LogError("LevelLoader not found!");
    UpdateStatus("Starting to load test song...");
    levelLoader->LoadLevel(TestSong());
}
void SafeModeTest::LoadLocalSong() {
    UpdateStatus("Loading tutorial song...");
    GlobalService::currentSongInfo() = TutorialSong();
    if (levelLoader) levelLoader->LoadLevel(GlobalService::currentSongInfo());
}
void SafeModeTest::TestCacheSystem() {
    if (!songDataHandle) return;
    const SongInfoRef song = TestSong();
    UpdateStatus(engine::Format("Cache Status - Audio: {0}, Notes: {1}",
                                Answer(songDataHandle->IsAudioExistInLocal(*song)),
                                Answer(songDataHandle->IsNoteDataExistInLocal(*song))));
}
void SafeModeTest::ClearCache() {
    if (!songDataHandle) return;
    songDataHandle->ClearAudioCache();
    UpdateStatus("Cache cleared");
}
void SafeModeTest::UpdateStatus(const std::string& message) {
    if (statusText) statusText->text = message;
    engine::Log("[SafeModeTest] " + message);
}

}  // namespace game::quillarc
