#include "game/tiles/held/TileDragBase.h"

#include "engine/base/math/Numbers.h"
#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/particles/Particles.h"
#include "engine/space/PolygonCollider.h"
#include "engine/time/Clock.h"
#include "game/config/ConfigManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/judging/ISnapPosition.h"
#include "game/gameplay/judging/score/BonusScoreInLongTile.h"
#include "game/kit/Singleton.h"
#include "game/kit/signals/SignalBus.h"
#include "game/tiles/TileSignals.h"
#include "game/tiles/held/Direction.h"
#include "game/tiles/held/TileDragBaseRenderer.h"
#include "game/ui/helpers/ObjectExtensions.h"

namespace game {
namespace {

constexpr float MISS_BOTTOM_OFFSET = 2;
constexpr int kOutlineSteps = 40;
constexpr StartCameraZoomSignal kZoomWhileHeld{.ZoomInPercentage = 0.95f, .Duration = 3};
constexpr StopCameraZoomSignal kZoomBack{.Duration = 0.1f};

// In the newer look a tile is gone as soon as its hold ends, and whoever lets go has finished it.
bool HasNewLook() { return Singleton::FeatureConfig().NewUIXLongNote.IsEnabled(); }

}  // namespace

void TileDragBase::Construct(ISnapPosition* snapPosition, SignalBus* signalBus) {
    _snapPosition = snapPosition;
    _signalBus = signalBus;
}

void TileDragBase::Setup(const NotePtr& note, const Place& place) {
    HeldTile::Setup(note, place);
    manualContentSpeed_ = place.manualContentSpeed;
    contentSize.y = LengthOf(note->durationScaleApplied);
    Owner().SetPosition({startX, startY, 0});  // before the hit box of the tile below, which reaches over its head
    if (_scoreBonus) _scoreBonus->ResetMe(true);
    HideHoldEffect();
    following_ = hasExited_ = false;
    finger_.Lift();
    OnHoldStop();
    StopHaptic();
    _progress = 0;
    Renderer()->EndWipe();
    SetSize(place.sizeX, contentSize.y);
    LayStrip();
    SetEnabledIfNotNull(sprite, true);
}

void TileDragBase::LayStrip() {
    SetupNoteMesh();
    UpdateCollider();
    if (!sprite) return;
    const float middle = tileSizeY / 2;
    sprite->Owner().SetLocalPosition({GetPosXByY(Position().y + middle) - Position().x, middle, 0});
}

void TileDragBase::SetSize(float sizeX, float sizeY) {
    Renderer()->SetSize(sizeX, sizeY);
    Renderer()->UpdateMesh();
}

float TileDragBase::LengthOf(float seconds) const {
    return seconds * cameraSpeed / currentScale - kShortHeight * (manualContentSpeed_ - 1);
}

void TileDragBase::UpdateLanePos(int newLane, float x) {
    HeldTile::UpdateLanePos(newLane, x);
    LayStrip();
}

// Both edges of the strip, from its foot to its head and back.
void TileDragBase::UpdateCollider() {
    if (!_polygonCollider) return;
    std::array<TileDragBaseRenderer::Shape, kOutlineSteps + 1> shapes;
    for (int i = 0; i <= kOutlineSteps; ++i) {
        shapes[static_cast<std::size_t>(i)] = Renderer()->GetShapeAt(static_cast<float>(i) / kOutlineSteps);
    }
    std::vector<Vec2> outline(shapes.size() * 2);
    for (std::size_t i = 0; i < shapes.size(); ++i) {
        const Vec3 place = shapes[i].place;
        Vec3 way = Direction(place, shapes[std::min(i + 1, shapes.size() - 1)].place);
        if (way == Vec3(0) && i > 0) way = Direction(shapes[i - 1].place, place);
        const Vec2 side = Vec2(-way.y, way.x) * (shapes[i].width * _colliderWidthMultiplier / 2);
        outline[i] = Vec2(place) + side;
        outline[outline.size() - 1 - i] = Vec2(place) - side;
    }
    _polygonCollider->SetPoints(outline);
    _polygonCollider->SetEnabled(true);
}

engine::Vec3 TileDragBase::PlaceOn(float part) const { return Renderer()->GetPositionAtHeight(part); }

float TileDragBase::GetPosXByY(float y) const {
    const float length = Renderer()->Height();
    return Position().x + PlaceOn(length > 0 ? (y - Position().y) / length : 0).x;
}

float TileDragBase::GetYTop() const { return Position().y + Renderer()->Height(); }

bool TileDragBase::IsTouchableAreaOutOfScreen(float bottomY) const {
    return Position().y < bottomY - MISS_BOTTOM_OFFSET;
}

bool TileDragBase::IsYInsideTouchableRange(Vec3 point) const {
    return point.y >= Position().y && point.y <= Position().y + contentSize.y;
}

// --- fingers

void TileDragBase::OnPointerDown(const engine::PointerEvent& event) {
    GamePlayCore& core = GamePlayCore::Instance();
    if (isHit && core.IsPausedByInterupt()) core.UnPauseInterup();
    if (!hasExited_) HeldTile::OnPointerDown(event);
}

void TileDragBase::OnHit(const engine::PointerEvent& event) {
    if (!isHit && !GamePlayCore::Instance().isEnded) Hit(event.press.world);
}

// Only its head can be hit.
void TileDragBase::Hit(Vec3 worldPosition) {
    if (isShieldHit) return;
    isEntered = true;
    const bool isNext = !checkHitTileCustomLogic || checkHitTileCustomLogic->ShoudBeCountAsHit(*this, worldPosition);
    isHit = isNext && worldPosition.y < Position().y + tileSizeY;
    _positionOnHit = Position();
    finger_.Press(worldPosition);
    hitHeight_ = CurrentCamera()->WorldToScreen(worldPosition).y;
    if (isHit) {
        held_ = holdStartTimeOffset;
        holdTime_ = cameraSpeed > 0 ? Renderer()->Height() / cameraSpeed : 0;
        if (HasNewLook() && _signalBus) _signalBus->Fire(kZoomWhileHeld);
        DoHitEffect(worldPosition);
        OnTileHit_PointerDown(*this, worldPosition);
    }
    if (ConfigManager::Instance().UseLongNoteHaptic()) StartHaptic();
    _isHold = true;
    StartTicks();
}

void TileDragBase::OnDrag(const engine::PointerEvent& event) {
    OnTileDragEvent(event);
    if (following_) finger_.MoveTo(event.current.screen);
}

void TileDragBase::OnLift(const engine::PointerEvent& event) {
    HeldTile::OnLift(event);
    SetIsHold(false);
    StopHaptic();
    if (!following_) return;
    if (HasNewLook()) CompleteTile();
    else EndHitEffect();
}

// A finger that leaves it over its end has held all of it.
void TileDragBase::OnLeave(const engine::PointerEvent& event) {
    HeldTile::OnLeave(event);
    finger_.MoveTo(event.current.screen);
    const Vec3 place = finger_.Place();
    OnTileHit_PointerUp(*this, place);
    if (!following_) return StopHaptic();
    const float end = Position().y + Renderer()->GetPositionAtHeight(1).y;
    if (place.y >= end) CompleteTile();
    else EndHitEffect();
}

// --- held

void TileDragBase::DoHitEffect(Vec3) {
    following_ = true;
    SetEnabledIfNotNull(sprite, false);
    DoUpdateHitEffect();
}

void TileDragBase::OnFrame() {
    if (!following_) return;
    if (GamePlayCore::Instance().isPlaying) held_ += engine::TheClock().smoothDelta;
    DoUpdateHitEffect();
}

void TileDragBase::DoUpdateHitEffect() {
    const float part = CalcProgressPercent();
    UpdateProgress(part);
    if (_holdParticleSystem) PlayHoldParticleSystem();
    else if (HasNewLook()) Renderer()->GenerateShrinkingMesh((1 - part) * Renderer()->Height());
    if (part >= 1) CompleteTile();
}

// A strip with a time to hold goes by that; any other by how far it has passed under the finger.
float TileDragBase::CalcProgressPercent() const {
    if (holdTime_ > 0) return std::clamp(held_ / holdTime_, 0.0f, 1.0f);
    return contentSize.y > 0 ? std::clamp((finger_.Place().y - Position().y) / contentSize.y, 0.0f, 1.0f) : 0;
}

void TileDragBase::UpdateProgress(float part) {
    const auto rounded = static_cast<float>(engine::RoundToEven(part, 3));
    if (rounded <= _progress) return;
    _progress = rounded;
    if (!HasNewLook()) Renderer()->SetHoldHeight(Renderer()->Height() * rounded);
}

// On the strip, at the height of the finger or of the perfect line. There the strip ends.
void TileDragBase::PlayHoldParticleSystem() {
    const std::optional<Vec3> snapped = _snapPosition ? _snapPosition->GetSnapPosition(this) : std::nullopt;
    engine::Camera& camera = *CurrentCamera();
    const float y = snapped ? snapped->y : camera.ScreenToWorld({0, hitHeight_, 0}).y;
    Renderer()->WipeBelow(camera.WorldToScreen({0, y, 0}).y);
    const float x = Renderer()->Owner().ToWorld(Renderer()->GetPositionAtHeight(_progress)).x;
    _holdParticleSystem->Owner().SetPosition({x, y, 0});
    _holdParticleSystem->Owner().SetActive(true);
    _holdParticleSystem->Play();
}

void TileDragBase::HideHoldEffect() const {
    if (!_holdParticleSystem) return;
    _holdParticleSystem->Stop();
    _holdParticleSystem->Owner().SetActive(false);
}

void TileDragBase::CompleteTile() {
    FinishTicks();
    EndHitEffect();
    if (_scoreBonus) bonus = _scoreBonus->AddAndShowScore(*this);
    OnHitCompleted();  // the score takes the bonus now
}

void TileDragBase::EndHitEffect() {
    following_ = false;
    hasExited_ = true;
    finger_.Lift();
    StopHaptic();
    SetIsHold(false);
    HideHoldEffect();
    Renderer()->LetGo();
    if (_signalBus) _signalBus->Fire(kZoomBack);
    if (HasNewLook()) Owner().SetActive(false);
}

void TileDragBase::OnUnused() {
    if (following_) EndHitEffect();  // taken from under the finger
    held_ = holdTime_ = 0;
}

}  // namespace game
