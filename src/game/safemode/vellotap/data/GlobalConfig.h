#pragma once
#include "game/kit/singletons/SceneSingleton.h"

namespace game::vellotap {

class ScoreModel;
class SongItemPresenter;

// What one scene leaves for the next.
class GlobalConfig final : public MonoSingleton<GlobalConfig> {
public:
    bool testNotchDevices = false;
    float posDistanceX = 1, posDistanceY = 0;  // how far beside and below a hoop the figure strikes at it

    std::shared_ptr<SongItemPresenter> songItemPresenter;  // the card whose preview plays or loads
    int IdBgMusic = 0, IdHit = 0;                          // the next step of the rising hit sounds
    std::shared_ptr<ScoreModel> scoreModel;                // result of the last play
    bool isWin = false;
    DESCRIBED(GlobalConfig, testNotchDevices, posDistanceX, posDistanceY)
};

}  // namespace game::vellotap
