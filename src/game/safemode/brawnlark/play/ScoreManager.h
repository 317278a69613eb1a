#pragma once
#include "game/kit/signals/Listener.h"
#include "game/safemode/kit/SafeModeEventManager.h"

namespace engine {
class AudioSource;
class Image;
class Label;
}  // namespace engine

namespace game::brawnlark {

class Background;

// Counts the score, and the hype: the better he moves, the louder the song, the wider its room, the brighter the
// theatre.
class ScoreManager final : public Listener {
public:
    int goodScore = 10, perfectScore = 20, badMalus = -50;
    int hypeGood = 200, hypePerfect = 400, hypeMax = 600;
    engine::Ref<engine::Label> scoreText;
    engine::Ref<engine::Image> hypeBarFill;
    engine::Ref<Background> background;
    engine::Ref<engine::AudioSource> music;
    DESCRIBED(ScoreManager, goodScore, perfectScore, badMalus, hypeGood, hypePerfect, hypeMax, scoreText, hypeBarFill,
              background, music, score, hypeScore, hypeLevel)

private:
    void OnEnabled() override;
    void OnFirstFrame() override { Refresh(); }
    void OnNoteHit(const safemode::EventData& data);
    void OnGameEnd(const safemode::EventData& data);
    void Refresh();
    int score = 0, hypeScore = 0, hypeLevel = 1;
};

}  // namespace game::brawnlark
