#pragma once
#include "game/gameplay/tiles/TileBase.h"
#include "game/tiles/TileConfig.h"
#include "game/tiles/long/RestingFinger.h"

namespace engine {
class LineRenderer;
class Particles;
class PolygonCollider;
}  // namespace engine

namespace game {

class BonusScoreInLongTile;
class MoodIcons;
class SlideTileRenderer;
struct Message;

// A ribbon through several lanes. Its head is tapped, then the finger follows it while the field goes by; whoever lets
// go has finished it.
class SlideTile : public TileBase, public engine::IDrag {
public:
    engine::Event<const engine::PointerEvent&> OnTileDrag_Event;  // the finger went a little way

    // --- of its template; whatever is missing is skipped
    engine::Ref<SlideTileRenderer> tileRenderer;
    engine::Ref<SlideTileRenderer> holdRenderer;     // shows what was held, once the rest is laid anew
    engine::Ref<engine::LineRenderer> lineRenderer;  // leads the finger
    engine::Ref<engine::LineRenderer> line;          // for developers: where it can be touched
    engine::Ref<engine::PolygonCollider> polygonCollider2D;
    engine::Ref<engine::Particles> holdEffect;  // under the finger
    engine::Ref<engine::Entity> firstArrow;     // where lineRenderer begins
    Vec3 offsetFirstArrow{0};
    std::vector<engine::Ref<engine::Entity>> arrows;        // along the ribbon
    std::vector<engine::Ref<engine::Particles>> particles;  // one for each arrow, played when the finger passes it
    engine::Ref<BonusScoreInLongTile> scoreBonus;

    // --- its shape, which remote configuration can change
    float scaleWidth = 1;
    float modOffsetX = 0.6f, modOffsetY = 0.2f;  // by which it can be touched outside, in lanes
    float modPercentY = 0.125f;                  // the part of a bend that cannot be touched
    float distanFillNoteWithTouch = 1.25f;       // units ahead of the finger that count as held

    engine::Ref<MoodIcons> moodIcons;  // on its head

    float Progress() const { return progress_; }
    float currentProgressSpeed = 0;  // the last step of the finger, 10 at most
    void ChangeBgMainSprite(int mood) const;

    void Setup(const NotePtr& note, const Place& place) override;
    void SetEnableHitbox(bool) override {}
    void SetSegmentLanes(std::vector<int> lanes) override;
    void SetLane(int newLane) override;
    void UpdateLanePos(int newLane, float x) override;
    int GetCorrectEndLane() const override { return endSliderLane; }
    void SetNewLength(float length) override;
    float GetPosXofTail() const override;
    float GetPosXByY(float y) const override;
    void Hit(Vec3 worldPosition) override;
    void DoHitEffect(Vec3 worldPosition) override;
    bool IsTouchableAreaOutOfScreen(float bottomY) const override { return Position().y + tileSizeY < bottomY; }
    Vec2 GetSizeRender() const override { return contentSize; }
    float GetCompletePercent() const override { return progress_; }
    void LoseEffect() override {}
    void OnUnused() override;

    void OnPointerDown(const engine::PointerEvent& event) override;
    void OnLift(const engine::PointerEvent& event) override;
    void OnLeave(const engine::PointerEvent& event) override;
    void OnDrag(const engine::PointerEvent& event) override;

    DESCRIBED(SlideTile, tileRenderer, holdRenderer, lineRenderer, line, polygonCollider2D, holdEffect, firstArrow,
              offsetFirstArrow, arrows, particles, scoreBonus, scaleWidth, modOffsetX, modOffsetY, modPercentY,
              distanFillNoteWithTouch, moodIcons)

protected:
    void OnCreated() override;
    void OnFrame() override;
    void OnHit(const engine::PointerEvent& event) override;

private:
    void TakeConfig(const TileConfig& config);
    void OnCreativeThemeChange(const Message& message);
    std::vector<Vec3> FindPath() const;
    void OnRibbonBuilt();
    void UpdateTouchArea();
    void UpdateGuide() const;
    void ShowGuide(bool on) const;
    void Follow();
    void UpdateProgress(float part);
    void HideHoldEffect() const;
    void CompleteTile();
    void EndHitEffect();

    std::vector<int> segmentLanes_;
    bool reshaped_ = false;  // its lanes are no longer those of its note
    RestingFinger finger_;
    float hitHeight_ = 0;  // how high on the screen it was pressed
    Vec3 lastPlace_{0};    // of the finger, when it last moved
    float progress_ = 0;   // the part that was held, in whole thousandths
    std::size_t nextMarker_ = 0;
    bool following_ = false;
    bool hasExited_ = false;  // no finger counts any more
};

}  // namespace game
