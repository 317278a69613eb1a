#pragma once
#include "engine/motion/Sequence.h"
#include "engine/time/Routine.h"
#include "game/gameplay/tiles/ObjectEffectTile.h"
#include "game/gameplay/tiles/TileBase.h"
#include "game/kit/signals/Listening.h"
#include "game/tiles/flick/DebugVisualization.h"
#include "game/tiles/flick/SwipeDetector.h"

namespace engine {
class Sprite;
}

namespace game {

// A tile to swipe: it is pressed, and hit when the finger leaves in the arrow's direction. Any other way is a miss.
class TileFlick : public TileBase, public engine::IPossibleDrag, public engine::IDrag, protected Listening {
public:
    engine::Ref<engine::SpriteRenderer> _directionVisualOverlay;   // its arrow
    std::map<FlickDirection, engine::Ref<engine::Sprite>> arrows;  // pictures of that
    engine::Ref<engine::SpriteRenderer> _tapHoldEffectRenderer;    // shines while a finger rests on it
    ObjectEffectTile _greatAnim, _perfectAnim;
    float _defaultMinFlickDistance = 1;
    float _directionToleranceAngleDegrees = 90;  // between the swipe and the arrow
    float _tapHoldEffectDuration = 0.2f;
    float _mainVisualScaleDelta = 0.1f;  // by which it shrinks while it is pressed
    float _holdEffectScaleDelta = 0.2f;  // and its light grows
    float _scaleTileY = 1;
    Vec2 _paddingTile{0.9896544f, 0.995f};
    bool _isUsePadding = true;

    void Setup(const NotePtr& note, const Place& place) override;
    void SetSize(float sizeX, float sizeY) override;
    void Hit(Vec3 worldPosition) override;
    void DoHitEffect(Vec3 worldPosition) override;
    void OnPointerDown(const engine::PointerEvent& event) override;
    void OnLift(const engine::PointerEvent& event) override;
    void OnPossibleDrag(engine::PointerEvent& event) override { event.dragAtOnce = true; }
    void OnDrag(const engine::PointerEvent& event) override;

    DESCRIBED(TileFlick, _directionVisualOverlay, arrows, _tapHoldEffectRenderer, _greatAnim, _perfectAnim,
              _defaultMinFlickDistance, _directionToleranceAngleDegrees, _tapHoldEffectDuration, _mainVisualScaleDelta,
              _holdEffectScaleDelta, _scaleTileY, _paddingTile, _isUsePadding)

protected:
    void OnCreated() override;
    void OnDestroyed() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnHit(const engine::PointerEvent&) override {}  // a press alone hits nothing
    void OnFeverModeActivate(const Message& message) override;

    virtual float GetMinSwipeDistance() const;
    virtual float MiddleX() const { return startX; }
    virtual void SetupVisuals();  // in the looks that short tiles have now
    virtual void ProcessHitFeedback();
    void Pad();

private:
    HitPrecision CalculateLocalHitPrecision() const;
    void ShowHitEffect(HitPrecision precision, Vec3 position) const;
    void SetupFlickUI(FlickDirection direction);
    void SetupTapHoldEffect();
    void PlayOnTapHoldEffect(bool holding);
    void ShowMainSprite();
    void OnMoodChange(const Message& message);
    engine::Routine FollowMood();

    std::optional<DebugVisualization> _debugVisualizer;
    std::optional<SwipeDetector> _swipeDetector;
    SwipeResult _swipeResult = SwipeResult::Undefined;  // with this note
    std::optional<engine::Sequence> _onTapHoldSequence;
    Vec3 _centerWorldPosition{0};
};

}  // namespace game
