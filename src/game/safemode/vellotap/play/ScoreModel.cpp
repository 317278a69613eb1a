#include "game/safemode/vellotap/play/ScoreModel.h"

#include "game/safemode/vellotap/data/VellotapCounter.h"

namespace game::vellotap {

void ScoreModel::Reset() {
    Combo = Score = PerfectCount = GreatCount = GoodCount = MissCount = 0;
    VellotapCounter::Instance().tile_hit = 0;
}

void ScoreModel::RegisterHit(NoteResult result) {
    const auto count = [this](int points, int& counter) {
        AddScore(points);
        ++counter;
        IncreaseCombo();
    };
    switch (result) {
        case NoteResult::Perfect: count(_scorePerfect, PerfectCount); break;
        case NoteResult::Great: count(_scoreGreat, GreatCount); break;
        case NoteResult::Good: count(_scoreGood, GoodCount); break;
        case NoteResult::Miss: ++MissCount; [[fallthrough]];
        case NoteResult::ResetCombo: ResetCombo(); break;
    }
    ++VellotapCounter::Instance().tile_hit;
}

float ScoreModel::GetMultiplier(int combo) { return combo > 49 ? 3 : combo > 19 ? 2 : combo > 9 ? 1.5f : 1; }

int ScoreModel::CalBonusPoints(int combo, int perfect, int totalNotes) const {
    int bonus = totalNotes != 0 && combo / totalNotes == 1 ? _scoreBonusFullCombo : 0;
    if (static_cast<float>(perfect) / static_cast<float>(totalNotes) >= 0.9f) bonus += _scoreBonusPerfect;
    return bonus;
}
float ScoreModel::GetTotalScore(int totalNotes) {
    TotalScore = Score + CalBonusPoints(Combo, PerfectCount, totalNotes);
    return static_cast<float>(TotalScore);
}

}  // namespace game::vellotap
