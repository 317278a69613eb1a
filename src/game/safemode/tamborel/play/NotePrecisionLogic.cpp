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
    controller.OnNoteHit += {this, &NotePrecisionLogic::OnNoteHit};
}
void NotePrecisionLogic::Dispose() {
    if (_gameplayController) _gameplayController->OnNoteHit -= {this, &NotePrecisionLogic::OnNoteHit};
}

void NotePrecisionLogic::InitPrecisionConfig() {
    const float half = _gameplayController->NoteTravelTime() * 0.5f;
    _perfectTime = half * 0.125f;
    _greatTime = half * 0.25f;
    _hitTime = half / 3;
}

NotePrecisionResult NotePrecisionLogic::ProcessNote(float hitTime) const {
    const float distance = std::abs(hitTime);
    if (distance <= _perfectTime) return {NotePrecisionType::Perfect, 40};
    if (distance <= _greatTime) return {NotePrecisionType::Great, 30};
    if (distance <= _hitTime) return {NotePrecisionType::Hit, 20};
    return {NotePrecisionType::Miss, 0};
}

void NotePrecisionLogic::OnNoteHit(float hitTime, engine::Vec3 notePosition) {
    const NotePrecisionResult result = ProcessNote(hitTime);
    if (_effectController) _effectController->SpawnEffect(result, notePosition);
    ScoreUpdateEvent()(result.Score);
}

}  // namespace game::tamborel
