#pragma once
#include "game/effects/tap/TapEffects.h"

namespace game {

// Shows the content of its template at a tile that changes the mood.
class MoodChangeTapEffect : public GamePlayTapEffect {
public:
    void SetUp(const TapEffectInput& data) override;
    void PlayEffect(float duration) override { Start(CompleteAfter(engine::Seconds(duration))); }
    void ResetState() override { Owner().SetActive(false); }
    DESCRIBED(MoodChangeTapEffect)
};

}  // namespace game
