#pragma once
#include "engine/motion/Tween.h"
#include "game/gameplay/tiles/TileBase.h"
#include "game/themes/variants/stars/StarTheme.h"

namespace game {

class SpectrumController;

// A stage with a spectrum that answers the player, and an audience whose layers light up in turns.
class ThemeRock : public StarTheme {
public:
    engine::Ref<engine::Entity> fireUp, musicNote1, musicNote2;
    engine::Ref<SpectrumController> spectrum;
    Renderers effects;
    std::vector<engine::Color> effectColors;  // by mood

    void ChangeBgMainSprite(int idx) override;
    DESCRIBED(ThemeRock, fireUp, musicNote1, musicNote2, spectrum, effects, effectColors)

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnPhase(int phase) override;

private:
    void PlayEffectAudience(std::size_t index);
    void TileTouched(TileBase&, engine::Vec3) const;
    void TileEnded(TileBase&, engine::Vec3) const;
    void OnGameEndRound(int) const;
    engine::Tween tween;
};

}  // namespace game
