#pragma once
#include "engine/time/Routine.h"
#include "game/kit/signals/Listening.h"
#include "game/kit/singletons/SceneSingleton.h"

namespace game {

// Awards stars, then crowns, for how far the player got: three stars in the first round, a crown at the first third of
// the second, and one each at the end of the second and the third. It looks at the song itself: what is seen of it on
// the way, a bar or an advertisement, changes nothing.
class StarCrownManager : public SingletonMono<StarCrownManager>, protected Listening {
public:
    // The award, 1 to 6, and always true. Raised for every step of it, also for those that a checkpoint gives.
    static engine::Event<int, bool>& onStarChange();

    int currentStar = 0;
    std::vector<int> pointToNextStar = std::vector<int>(7);  // notes, for the bonus boxes
    int totalNote = 0;

    void Setup();
    void OnProgressUpdated(float currentProgress);  // of the round; at every frame, and 1 at its end
    // The award that a player has for certain who can lose no more in this round.
    int AwardAtRoundEnd(float currentProgress) const;
    static bool HasAwards();                   // in this play
    static std::optional<float> PartPlayed();  // of the round; none while nothing is played

    DESCRIBED(StarCrownManager, pointToNextStar, totalNote)

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFrame() override;
    void ResetStarProgression(int loop);
    void OnStartFromCheckPoint(int star, int score);
    engine::Routine WalkToCheckPoint(int star);
    bool IsStarProgressReached(float progress);
    void AddStar(int star);
    void OnEndGame();
    void TellWin();

    int indexTrack_ = 0;  // thresholds passed since the song was set up
    float previousProgress_ = 0;
    std::array<bool, 3> reached_{};  // in this round
    bool hadAllStars_ = false;       // from an earlier play; the result of this one is stored before its last star
    bool isWinTold_ = false;         // to analytics
};

}  // namespace game
