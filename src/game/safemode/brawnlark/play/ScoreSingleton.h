#pragma once
#include "game/safemode/brawnlark/Singleton.h"

namespace game::brawnlark {

// Keeps the score for the end scene.
class ScoreSingleton final : public Singleton<ScoreSingleton> {
public:
    static int Score() { return Instance() ? Instance()->score : 0; }
    static void SetScore(int value) {
        if (Instance()) Instance()->score = value;
    }
    DESCRIBED(ScoreSingleton, score)

private:
    int score = 0;
};

}  // namespace game::brawnlark
