#pragma once
#include "game/safemode/vellotap/play/GameEvents.h"

namespace game::vellotap {

// The points of one play. Notes count twice from a combo of 20 on, three times from 50 on.
class ScoreModel {
public:
    int Combo = 0, ComboMax = 0, TotalScore = 0, Score = 0;
    int PerfectCount = 0, GreatCount = 0, GoodCount = 0, MissCount = 0;

    void Reset();
    void RegisterHit(NoteResult result);
    void AddScore(int basePoint) { Score += basePoint * MultiplierOf(Combo); }
    void IncreaseCombo() { ComboMax = std::max(ComboMax, ++Combo); }
    void ResetCombo() { Combo = 0; }

    // --- bonuses for the whole play, which no screen shows
    static float GetMultiplier(int combo);
    int CalBonusPoints(int combo, int perfect, int totalNotes) const;
    float GetTotalScore(int totalNotes);

private:
    static int MultiplierOf(int combo) { return combo < 20 ? 1 : combo < 50 ? 2 : 3; }
    int _scorePerfect = 100, _scoreGreat = 80, _scoreGood = 50;
    int _scoreBonusFullCombo = 5000, _scoreBonusPerfect = 1000;
};

}  // namespace game::vellotap
