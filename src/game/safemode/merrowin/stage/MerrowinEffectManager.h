#pragma once
#include "game/safemode/kit/play/SafeModeEffectManager.h"

namespace game::merrowin {

class MerrowinGameManager;

// Shows each verdict in the other lane, left of the merrow, where it hides no note.
class MerrowinEffectManager final : public safemode::SafeModeEffectManager {
public:
    float offsetHitEffectX = 0;
    void ShowHitResultEffect(const safemode::SafeModeHitData& hitData) override;
    DESCRIBED(MerrowinEffectManager, offsetHitEffectX)

private:
    void OnFirstFrame() override;
    engine::Ref<MerrowinGameManager> _gameManager;
};

}  // namespace game::merrowin
