#pragma once
#include "game/kit/signals/Listener.h"
#include "game/safemode/quillarc/play/ResultData.h"
#include "game/safemode/quillarc/songs/SongInfo.h"

namespace engine {
class AudioSource;
}

namespace game::quillarc {

struct CollisionEvent;

// The clock and referee of one game: follows the music, counts hits, and ends the game with up to three stars.
class GameController final : public Listener {
public:
    static constexpr int kCreationOrder = -5000;    // others ask how large the screen is
    static constexpr float INTRO_TIME = 3;          // seconds between the loaded song and its music
    static constexpr float TIME_ANIMATION = 0.1f;   // seconds that short moves take
    static constexpr float PRE_NOTE_LEAD_TIME = 2;  // a note is announced so many seconds before it is due
    static constexpr int INIT_ROW = 2;
    static constexpr int LANE_COUNT = 6;
    static constexpr float POS_SPAWN_TAP_Y = -1;
    static constexpr float TOP_OFFSET = 1.5f;  // above the wall

    static float CurrentMusicTime();   // place in the music, smoothed
    static float CurrentTimeGlobal();  // seconds since the song was loaded
    static engine::Vec2 ScreenSize();  // in units
    static float LaneWidth() { return ScreenSize().x / LANE_COUNT; }
    static float LaneX(int lane) { return (static_cast<float>(lane) + 0.5f) * LaneWidth() - ScreenSize().x / 2; }

    static int CalculateScore(const CollisionEvent& collisionEvent);  // 1 for glass
    static int CalculateStars(int countNote, int maxNotes);
    const ResultData& Result() const { return _resultData; }
    bool HasEndedGame() const { return _hasEndedGame; }
    void SaveResult() const;
    DESCRIBED(GameController, SaveResult)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDisabled() override;
    void InitSongData(const SongDataRef& songData);
    void UpdateScore(const CollisionEvent& collisionEvent);
    void EndGame();

    engine::Ref<engine::AudioSource> _gamePlayAudioSource;
    ResultData _resultData;
    bool _hasEndedGame = false;
    int startDiamond = 0;
    float _smoothedTime = 0;
};

}  // namespace game::quillarc
