#pragma once
#include "game/kit/container/Injected.h"
#include "game/tiles/long/HeldTile.h"
#include "game/tiles/long/RestingFinger.h"

namespace engine {
class Particles;
class PolygonCollider;
}  // namespace engine

namespace game {

class BonusScoreInLongTile;
class ISnapPosition;
class SignalBus;
class TileDragBaseRenderer;

// A tile that is tapped at its head and then held along its shape while the field goes by. Who stays on it until its
// end has finished it.
class TileDragBase : public HeldTile, public engine::IDrag, public Injected<TileDragBase> {
public:
    engine::Event<const engine::PointerEvent&> OnTileDragEvent;

    // --- of its template; whatever is missing is skipped
    engine::Ref<BonusScoreInLongTile> _scoreBonus;
    engine::Ref<engine::PolygonCollider> _polygonCollider;
    engine::Ref<engine::Particles> _holdParticleSystem;  // under the finger
    float _colliderWidthMultiplier = 1.2f;               // how much wider it can be touched than seen
    float holdStartTimeOffset = 0.075f;                  // seconds that a hold is ahead

    void Construct(ISnapPosition* snapPosition, SignalBus* signalBus);

    float CurrentLength() const { return contentSize.y; }
    Vec3 PlaceOn(float part) const;  // of the strip, in its own units

    void Setup(const NotePtr& note, const Place& place) override;
    void SetEnableHitbox(bool) override {}
    void SetSize(float sizeX, float sizeY) override;
    void UpdateLanePos(int newLane, float x) override;
    float GetPosXByY(float y) const override;
    float GetPosXofTail() const override { return PlaceOn(1).x; }
    void Hit(Vec3 worldPosition) override;
    void DoHitEffect(Vec3 worldPosition) override;
    bool IsTouchableAreaOutOfScreen(float bottomY) const override;
    bool IsYInsideTouchableRange(Vec3 point) const override;
    float GetYTop() const override;
    Vec2 GetSizeRender() const override { return contentSize; }
    float GetCompletePercent() const override { return _progress; }
    void LoseEffect() override {}
    void OnUnused() override;

    void OnPointerDown(const engine::PointerEvent& event) override;
    void OnLift(const engine::PointerEvent& event) override;
    void OnLeave(const engine::PointerEvent& event) override;
    void OnDrag(const engine::PointerEvent& event) override;

    DESCRIBED(TileDragBase, _scoreBonus, _polygonCollider, _holdParticleSystem, _colliderWidthMultiplier,
              holdStartTimeOffset)

protected:
    void OnFrame() override;
    void OnHit(const engine::PointerEvent& event) override;
    virtual TileDragBaseRenderer* Renderer() const = 0;
    virtual void SetupNoteMesh() = 0;
    float LengthOf(float seconds) const;  // how much of the field goes by in that time

private:
    void LayStrip();
    void UpdateCollider();
    void DoUpdateHitEffect();
    float CalcProgressPercent() const;
    void UpdateProgress(float part);
    void PlayHoldParticleSystem();
    void HideHoldEffect() const;
    void CompleteTile();
    void EndHitEffect();

    ISnapPosition* _snapPosition = nullptr;
    SignalBus* _signalBus = nullptr;
    RestingFinger finger_;
    float hitHeight_ = 0;  // how high on the screen it was pressed
    float manualContentSpeed_ = 1;
    float held_ = 0, holdTime_ = 0;  // seconds, and those that it takes
    float _progress = 0;             // the part that was held, in whole thousandths
    bool following_ = false;
    bool hasExited_ = false;  // no finger counts any more
};

}  // namespace game
