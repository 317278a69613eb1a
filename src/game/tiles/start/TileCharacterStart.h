/*
 * Extends the start tile with a head and a body that have separate pictures for rest and tap. The
 * head's scale and its running animation are kept here so that each can be restored or stopped.
 */
#pragma once
#include "engine/motion/Sequence.h"
#include "game/tiles/start/TileStart.h"

namespace engine {
class Sprite;
}

namespace game {

// A character that ducks and looks up when it is tapped.
class TileCharacterStart : public TileStart {
public:
    engine::Ref<engine::SpriteRenderer> headRenderer, bodyRenderer;
    engine::Ref<engine::Sprite> headNormal, bodyNormal, headTappedSprite, bodyTappedSprite;
    // How far below the usual place it stands; tablets use a fixed 0.1 instead.
    float yOffset = 0.5f;
    float effectDuration = 0.3f;
    float squashScaleMultiplier = 0.8f, stretchScaleMultiplier = 1.1f;
    engine::Color flashColor;

    void ShowAtLane(int newLane) override;
    void SetLane(int newLane) override;
    void OnPointerClick(const engine::PointerEvent& event) override;

    DESCRIBED(TileCharacterStart, headRenderer, bodyRenderer, headNormal, bodyNormal, headTappedSprite,
              bodyTappedSprite, yOffset, effectDuration, squashScaleMultiplier, stretchScaleMultiplier, flashColor)

private:
    void OnCreated() override;
    void OnEnabled() override;
    // The animation works on the head, so it must not outlast this component.
    void OnDestroyed() override { hitSequence_.Kill(); }
    void Wear(const engine::Ref<engine::Sprite>& head, const engine::Ref<engine::Sprite>& body);
    void FitHead();
    void PlayHit();
    // Taken at creation, then replaced by FitHead.
    engine::Vec3 originalHeadScale_{1};
    engine::Tween hitSequence_;
};

}  // namespace game
