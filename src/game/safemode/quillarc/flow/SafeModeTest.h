#pragma once
#include "game/kit/signals/Listener.h"
#include "game/safemode/quillarc/songs/SongInfo.h"

namespace engine {
class Button;
class Label;
class Slider;
}  // namespace engine

namespace game::quillarc {

class AudioManager;
class LevelLoader;
class SongDataHandle;

// Starts a play: loads the chosen song, or the tutorial's when there is none, and begins 3 s after it is there. Beside
// that it works a panel on which developers try songs and the music.
class SafeModeTest final : public Listener {
public:
    bool isTutorial = false;
    engine::Ref<LevelLoader> levelLoader;  // all three are found in the scene when they are not set
    engine::Ref<AudioManager> audioManager;
    engine::Ref<SongDataHandle> songDataHandle;

    // The panel, each part optional. It is there only in a run with the setting developer.keys.
    engine::Ref<engine::Entity> panel;
    engine::Ref<engine::Button> loadTestSongButton, playMusicButton, pauseMusicButton, stopMusicButton;
    engine::Ref<engine::Slider> volumeSlider;
    engine::Ref<engine::Label> statusText;

    std::string testSongId = "5053", testSongName = "Test Song";
    std::string testAudioUrl = "https://songs.noctavia.example/ode-to-joy.ogg";
    std::string testNoteUrl = "https://songs.noctavia.example/ode-to-joy.mid";

    void LoadTestSong();
    void LoadLocalSong();
    void TestCacheSystem();
    void ClearCache();
    void LoadTestSongFromMenu() { LoadTestSong(); }
    void LoadTutorialSongFromMenu() { LoadLocalSong(); }
    void TestCacheFromMenu() { TestCacheSystem(); }
    void UpdateStatus(const std::string& message);
    DESCRIBED(SafeModeTest, isTutorial, levelLoader, audioManager, songDataHandle, panel, loadTestSongButton,
              playMusicButton, pauseMusicButton, stopMusicButton, volumeSlider, statusText, testSongId, testSongName,
              testAudioUrl, testNoteUrl, LoadTestSongFromMenu, LoadTutorialSongFromMenu, TestCacheFromMenu, ClearCache)

private:
    void OnEnabled() override;
    void OnFirstFrame() override;
    void FindParts();
    void BindPanel();
    SongInfoRef TestSong() const;
    void OnSongLoaded(const SongDataRef& songData);
    engine::Routine StartGame();
};

}  // namespace game::quillarc
