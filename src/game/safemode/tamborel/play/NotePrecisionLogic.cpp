#include "game/safemode/tamborel/play/NotePrecisionLogic.h"

#include "engine/base/PerRun.h"
#include "game/safemode/tamborel/effects/FruitTapEffectController.h"
#include "game/safemode/tamborel/play/GameplayController.h"

namespace game::tamborel {
namespace {
engine::PerRun<engine::Event<int>> scoreUpdate;
}

engine::Event<int>& NotePrecisionLogic::ScoreUpdateEvent() { return *scoreUpdate; }

NotePrecisionLogic::NotePrecisionLogic(GameplayController& controller, engine::Ref<FruitTapEffectController> effects)
    : _gameplayController(controller), _effectController(effects) {
    InitPrecisionConfig();
    Listen(controller, controller.OnNoteHit, {this, &NotePrecisionLogic::OnNoteHit});
}
void NotePrecisionLogic::Dispose() { StopListening(); }

void NotePrecisionLogic::InitPrecisionConfig() { halfTravelTime_ = _gameplayController->NoteTravelTime() * 0.5f; }

NotePrecisionResult NotePrecisionLogic::ProcessNote(float hitTime) const {
    constexpr NotePrecisionConfig kGrades[] = {{0.125f, 40, NotePrecisionType::Perfect},
                                               {0.25f, 30, NotePrecisionType::Great},
                                               {1 / 3.0f, 20, NotePrecisionType::Hit}};
    for (const NotePrecisionConfig& grade : kGrades) {
        if (std::abs(hitTime) <= halfTravelTime_ * grade.PercentTiming) return {grade.Type, grade.Score};
    }
    return {NotePrecisionType::Miss, 0};
}

void NotePrecisionLogic::OnNoteHit(float hitTime, engine::Vec3 notePosition) {
    const NotePrecisionResult result = ProcessNote(hitTime);
    if (_effectController) _effectController->SpawnEffect(result, notePosition);
    ScoreUpdateEvent()(result.Score);
}

}  // namespace game::tamborel
