#pragma once
#include "engine/base/events/Event.h"
#include "engine/base/math/Math.h"
#include "game/kit/signals/Listening.h"

namespace game::tamborel {

class FruitTapEffectController;
class GameplayController;

enum class NotePrecisionType : int { Perfect = 0, Great = 1, Hit = 2, Miss = 3 };
DESCRIBED_ENUM(NotePrecisionType, Perfect, Great, Hit, Miss)

struct NotePrecisionResult {
    NotePrecisionType PrecisionType = NotePrecisionType::Miss;
    int Score = 0;
};

// How near to its beat a tap must be, as a part of half the flight, and what it brings.
struct NotePrecisionConfig {
    float PercentTiming = 0;
    int Score = 0;
    NotePrecisionType Type = NotePrecisionType::Miss;
};

// Judges how well a tap met the beat. Its windows follow from the time that a fruit flies when the judge is made.
class NotePrecisionLogic : public engine::Object, protected Listening {
public:
    NotePrecisionLogic(GameplayController& controller, engine::Ref<FruitTapEffectController> effects);
    virtual void Dispose();
    static engine::Event<int>& ScoreUpdateEvent();  // the points of each tap

    void InitPrecisionConfig();
    NotePrecisionResult ProcessNote(float hitTime) const;  // seconds from the beat; below 0 is early
    void OnNoteHit(float hitTime, engine::Vec3 notePosition);

private:
    engine::Ref<GameplayController> _gameplayController;
    engine::Ref<FruitTapEffectController> _effectController;
    float halfTravelTime_ = 0;  // seconds
};

}  // namespace game::tamborel
