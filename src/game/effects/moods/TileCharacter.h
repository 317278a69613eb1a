#pragma once
#include "engine/motion/Tween.h"
#include "game/effects/moods/CharacterSkin.h"
#include "game/tiles/short/TileShort.h"

namespace game {

// A short tile with a head and a body, which wears the current skin and is squashed when it is hit.
class TileCharacter : public TileShort {
public:
    engine::Ref<engine::SpriteRenderer> headRenderer, bodyRenderer;
    float effectDuration = 0.3f;
    engine::Color flashColor;
    float headSquashMultiplier = 0.8f, headStretchMultiplier = 1.1f;
    float bodySquashMultiplier = 0.9f, bodyStretchMultiplier = 1.05f, bodyFlashOpacity = 0.7f;

    void Setup(const NotePtr& note, const Place& place) override;
    void DoHitEffect(Vec3 worldPosition) override;
    DESCRIBED(TileCharacter, headRenderer, bodyRenderer, effectDuration, flashColor, headSquashMultiplier,
              headStretchMultiplier, bodySquashMultiplier, bodyStretchMultiplier, bodyFlashOpacity)

private:
    void OnFirstFrame() override;
    void ApplySkin();
    void Wear() const;

    std::optional<CharacterSkin> currentSkinForThisTile;
    bool hasBeenHit = false;
    engine::Tween hitSequence;
};

}  // namespace game
