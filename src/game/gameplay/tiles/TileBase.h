#pragma once
#include "engine/input/Pointer.h"
#include "engine/input/PressRank.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"
#include "game/charts/NoteData.h"
#include "game/gameplay/judging/HitPrecision.h"
#include "game/gameplay/tiles/ICheckHitTile.h"

namespace engine {
class BoxCollider;
class Camera;
class SpriteRenderer;
}  // namespace engine

namespace game {

class EffectPlayer;
class TileOverlay;
struct Message;
enum class HapticTypeConfig : int;

// A tile of the play field. It stays where it was put, its lower edge at the height of its object; the camera with the
// perfect line climbs over it. It turns fingers into hits and holds and tells the play engine, whose judge decides how
// good they were. Tiles are pooled: Setup makes one new again.
class TileBase : public engine::Component,
                 public engine::IPressRank,
                 public engine::IPointerDown,
                 public engine::IPointerUp,
                 public engine::IPointerEnter,
                 public engine::IPointerExit {
public:
    using Vec2 = engine::Vec2;
    using Vec3 = engine::Vec3;

    using Touched = engine::Delegate<void(TileBase&, Vec3)>;
    using Told = engine::Delegate<void(TileBase&)>;

    static constexpr float kShortHeight = 4.8f;  // of a short tile, before a speed stretches it

    // Where and how a tile stands for one note.
    struct Place {
        float startX = 0, startY = 0;  // middle of the lane, lower edge
        float sizeX = 0, sizeY = 0;    // a lane's width, the height of a short tile
        float cameraSpeed = 0;         // units a second
        float currentScale = 1;        // of the round's speed
        engine::Ref<engine::Entity> syncPos;
        int index = 0;  // running number
        float manualContentSpeed = 1;
    };

    // --- what the play engine hears. It clears these when it takes a tile from the pool and adds itself.
    engine::Event<TileBase&, Vec3> OnTileHit_PointerDown;  // a press that counts
    engine::Event<TileBase&, Vec3> OnTileHit_PointerUp;
    engine::Event<TileBase&> OnTileHit_Completed;  // at once, or when it was held to its end
    engine::Event<TileBase&, Vec3> OnTileHit_Wrong;
    engine::Event<TileBase&, Vec3> OnShieldHit;  // the shield took it for the player
    engine::Event<TileBase&, Vec3> OnTileHold;   // each tick while it is held
    engine::Event<TileBase&> OnTile_Setup;       // raised by the play engine
    // --- and others
    engine::Event<> OnSizeChanged;
    engine::Event<Vec3> OnDoHitEffect;

    engine::Ref<ICheckHitTile> checkHitTileCustomLogic;

    // --- of its template; whatever is missing is skipped
    engine::Ref<engine::SpriteRenderer> sprite;  // its head
    engine::Ref<engine::SpriteRenderer> feverSprite;
    engine::Ref<engine::Entity> effFeverMode;  // seen when it is hit in fever
    engine::Ref<engine::Entity> endHitEffect;  // at its upper end
    engine::Ref<EffectPlayer> positionEffectWhenHit, centerEffectWhenHit;
    engine::Ref<engine::BoxCollider> hit_box;  // where it can be touched
    bool ignoreFeverMess = false;              // keeps its looks in fever

    // --- for the note it shows now
    NotePtr noteData;
    std::optional<NoteDataType> countsAs;      // for tap effects: Strong or Fever, while such an overlay lies on it
    engine::Ref<engine::Entity> syncPos;       // the perfect line
    engine::Ref<TileBase> dual_tile;           // its partner
    engine::Ref<TileOverlay> attachedOverlay;  // the marks along a long tile
    float tileSizeX = 0, tileSizeY = 0;
    float startX = 0, startY = 0;
    float cameraSpeed = 0;
    float currentScale = 1;
    int globalIndex = 0;
    int lane = 0;
    int endSliderLane = -1;
    int bonus = 0;  // points of a long tile
    int dragHitCount = 0;
    bool dragHitWrong = false;
    bool isHit = false;
    bool isShieldHit = false;
    bool isEntered = false;             // pressed, even if that did not count
    bool reachedSync = false;           // it stands on the line or below
    bool reachedSyncThisFrame = false;  // since this frame

    bool IsHold() const { return _isHold; }
    void SetIsHold(bool hold);
    Vec2 ContentSize() const { return contentSize; }  // with all of a long tile's length
    Vec3 PositionOnHit() const { return _positionOnHit; }
    float HitPrecisionOffset() const { return _hitPrecisionOffset; }  // by which it may be hit farther off
    bool IsLongSfxNote() const;
    Vec3 Position() const { return Owner().Position(); }

    static engine::Camera* CurrentCamera();
    static void SetCurrentCamera(engine::Camera* camera);

    // --- what the play engine does with it
    virtual void Setup(const NotePtr& note, const Place& place);
    virtual void SetEnableHitbox(bool enable);
    virtual void SetBoxSize(float sizeX, float sizeY, float offsetY);
    virtual bool IsInsideBox(Vec3 point) const;
    virtual void SetLane(int newLane) { lane = newLane; }
    virtual void UpdateLanePos(int newLane, float x);
    virtual int GetCorrectEndLane() const { return lane; }
    virtual void SetSegmentLanes(std::vector<int>) {}  // of a slide: each lane it moves to
    virtual void UpdatePosition(float deltaTime, float currentCameraSpeed);
    virtual void Hit(Vec3 worldPosition);
    virtual void ShieldHit(Vec3 worldPosition);
    virtual bool IsTotallyOutOfScreen(float bottomY) const { return GetYTop() < bottomY; }
    virtual bool IsTouchableAreaOutOfScreen(float bottomY) const { return GetYTop() < bottomY; }
    virtual bool IsYInsideTouchableRange(Vec3 point) const { return point.y >= Position().y && point.y <= GetYTop(); }
    virtual float GetYTop() const { return Position().y + GetSizeRender().y; }
    virtual Vec2 GetSizeRender() const;  // as drawn
    virtual float GetCompletePercent() const { return isHit ? 1 : 0; }
    virtual void LoseEffect();  // it blinks, until it is hit
    virtual void OnUnused() {}  // back in the pool
    virtual void OnReuse() {}
    virtual void SetMoodChange() {}  // of a tile that bears the mark of the next mood itself

    // --- for pieces that change or accompany tiles
    virtual void SetSize(float sizeX, float sizeY);
    virtual void SetNewLength(float) {}
    virtual void SetLengthSpriteLong(float) { OnSizeChanged(); }
    virtual float GetPosXofTail() const { return 0; }               // where the bonus is written
    virtual float GetPosXByY(float) const { return Position().x; }  // of its middle at a height, both in the world
    virtual void Haptic(HitPrecision precision, std::optional<HapticTypeConfig> type);
    virtual void OnHitCompleted() { OnTileHit_Completed(*this); }
    virtual void DoHitEffect(Vec3 worldPosition);

    static constexpr int kRankOfHit = 0, kRankOfBox = 1, kRankOfDue = 2;
    int PressRank() const override { return isHit ? kRankOfHit : kRankOfDue; }
    void OnPointerDown(const engine::PointerEvent& event) override;
    void OnPointerUp(const engine::PointerEvent& event) final;
    void OnPointerEnter(const engine::PointerEvent& event) final;
    void OnPointerExit(const engine::PointerEvent& event) final;

protected:
    void OnCreated() override;
    // No finger holds it any more: the last one was lifted, or left it. For most fingers both come, in either order.
    virtual void OnLift(const engine::PointerEvent& event);
    virtual void OnLeave(const engine::PointerEvent& event);
    virtual void OnHit(const engine::PointerEvent& event);
    virtual void OnHoldStop() {}
    virtual void OnFeverModeActivate(const Message& message);
    void PlayHaptic(std::optional<HapticTypeConfig> type);
    static bool IsFeverColor(const Message& message);

    Vec2 contentSize{0};
    Vec2 hit_offset_cache{0};  // of the hit box, as its template has it
    Vec3 _positionOnHit{0};    // where the tile was, not the finger
    engine::Tween blinking_;
    float _hitPrecisionOffset = 0;
    float previousDeltaTime = 0;
    bool _isHold = false;

private:
    bool IsUnderFinger() const;
    std::map<int, bool> fingers_;  // that pressed it, until they lift: whether they are on it
    DESCRIBED(TileBase, sprite, feverSprite, effFeverMode, endHitEffect, positionEffectWhenHit, centerEffectWhenHit,
              hit_box, ignoreFeverMess, (_hitPrecisionOffset, "hitPrecisionOffset"))
};

}  // namespace game
