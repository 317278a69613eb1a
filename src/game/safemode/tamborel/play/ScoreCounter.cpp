#include "game/safemode/tamborel/play/ScoreCounter.h"

#include "engine/base/text/Format.h"
#include "engine/ui/Label.h"
#include "game/safemode/tamborel/play/GameplayController.h"
#include "game/safemode/tamborel/play/NotePrecisionLogic.h"

namespace game::tamborel {

void ScoreCounter::OnCreated() {
    NotePrecisionLogic::ScoreUpdateEvent() += {this, &ScoreCounter::AddScore};
    Reset();
}
void ScoreCounter::OnDestroyed() { NotePrecisionLogic::ScoreUpdateEvent() -= {this, &ScoreCounter::AddScore}; }

void ScoreCounter::Reset() {
    _score = 0;
    Show();
}
void ScoreCounter::AddScore(int points) {
    _score += points;
    Show();
}
void ScoreCounter::Show() const {
    const GameplayController* play = GameplayController::Instance();
    const int total = play ? play->TotalLevelScore() : 0;
    _scoreText->text = engine::FormatNumber(total > 0 ? static_cast<double>(_score) / total : 0.0, "P1");
}

}  // namespace game::tamborel
