#pragma once

namespace engine {
class Particles;
}  // namespace engine

namespace game {

// The particles of a held tile for one judgement.
class LongNoteHoldEffectContainer : public engine::Component {
public:
    engine::Ref<engine::Particles> _idleEffect, _onStreakEffect, _endEffect;

    void SetActive(bool active) const;
    void StopBurning() const;
    DESCRIBED(LongNoteHoldEffectContainer, _idleEffect, _onStreakEffect, _endEffect)
};

}  // namespace game
