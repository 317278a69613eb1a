#include "game/tiles/flick/TileFlick.h"

#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/TweenValue.h"
#include "game/config/DeveloperSwitches.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/TileFeatures.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/tiles/SpriteFades.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/tiles/ParticleEffectPlayer.h"
#include "game/ui/TovHelpers.h"

namespace game {

void TileFlick::OnCreated() {
    TileBase::OnCreated();
    _swipeDetector.emplace(GetMinSwipeDistance(), _directionToleranceAngleDegrees);
    SetupTapHoldEffect();
    if (TheDeveloperSwitches().isShowDebugLine) _debugVisualizer.emplace(Owner());
}

void TileFlick::OnDestroyed() {
    _greatAnim.Dispose();
    _perfectAnim.Dispose();
}

void TileFlick::OnEnabled() { Listen(MessageBusType::MoodChange, {this, &TileFlick::OnMoodChange}); }
void TileFlick::OnDisabled() { StopListening(); }

float TileFlick::GetMinSwipeDistance() const {
    const auto& feature = Singleton::FeatureConfig().WavyAndFlickNote;
    return feature.IsEnabled() ? feature.Config().FlickNoteDistance : _defaultMinFlickDistance;
}

// --- looks

void TileFlick::Setup(const NotePtr& note, const Place& place) {
    _swipeResult = SwipeResult::Undefined;
    _onTapHoldSequence->Rewind();
    TileBase::Setup(note, place);
    engine::TheTweens().Kill(*sprite);
    SetupVisuals();
    Owner().SetPosition({MiddleX(), startY, Position().z});
    _centerWorldPosition = Position() + Vec3(0, place.sizeY / 2, 0);
    sprite->color.a = 1;
    ShowMainSprite();
    if (_tapHoldEffectRenderer) _tapHoldEffectRenderer->SetEnabled(true);
    SetSize(place.sizeX, place.sizeY);
    if (endHitEffect) endHitEffect->SetPosition({endHitEffect->Position().x, GetYTop(), 0});
    engine::Entity* camera = CurrentCamera() ? &CurrentCamera()->Owner() : nullptr;
    _perfectAnim.Setup(camera);
    _greatAnim.Setup(camera);
    SetupFlickUI(GetNoteDirection(*note));
    if (!_debugVisualizer) return;
    _debugVisualizer->Hide();
    _debugVisualizer->UpdateDirectionIndicator(GetDirectionVector(GetNoteDirection(*note)), GetMinSwipeDistance());
}

void TileFlick::SetupVisuals() {
    for (const auto& tile : GamePlayCore::Instance().GetActiveTilesByType(NoteDataType::Single)) {
        if (!tile->sprite || !tile->sprite->sprite) continue;
        sprite->sprite = tile->sprite->sprite;
        return;
    }
}

void TileFlick::SetupFlickUI(FlickDirection direction) {
    if (!_directionVisualOverlay) return;
    const auto picture = arrows.find(direction);
    _directionVisualOverlay->SetEnabled(picture != arrows.end());
    if (picture != arrows.end()) _directionVisualOverlay->sprite = picture->second;
}

void TileFlick::ShowMainSprite() { sprite->SetEnabled(ignoreFeverMess || !feverSprite || !feverSprite->Enabled()); }

void TileFlick::OnFeverModeActivate(const Message& message) {
    TileBase::OnFeverModeActivate(message);
    ShowMainSprite();
}

void TileFlick::OnMoodChange(const Message&) { Start(FollowMood()); }

engine::Routine TileFlick::FollowMood() {
    co_await engine::NextFrame();  // short tiles change first
    if (isHit || !noteData) co_return;
    SetupVisuals();
    SetSize(tileSizeX, tileSizeY);
}

void TileFlick::SetSize(float sizeX, float sizeY) {
    TileBase::SetSize(sizeX, sizeY);
    TovHelpers::SetSize(*sprite, sizeX, _scaleTileY * sizeY);
    Pad();
    if (feverSprite) TovHelpers::SetSize(*feverSprite, sizeX, _scaleTileY * sizeY);
    if (centerEffectWhenHit) centerEffectWhenHit->Owner().SetPosition(Position() + Vec3(0, sizeY / 2, 0));
}

void TileFlick::Pad() {
    if (_isUsePadding) sprite->Owner().SetLocalScale(sprite->Owner().LocalScale() * Vec3(_paddingTile, 0));
}

// --- the gesture

// The whole tile gives way, and its light grows. Played backwards when the finger goes.
void TileFlick::SetupTapHoldEffect() {
    _onTapHoldSequence.emplace();
    _onTapHoldSequence->Append(
        engine::ScaleTo(Owner(), Owner().LocalScale() - Vec3(_mainVisualScaleDelta), _tapHoldEffectDuration));
    if (_tapHoldEffectRenderer) {
        engine::SpriteRenderer& light = *_tapHoldEffectRenderer;
        light.color.a = 0;
        _onTapHoldSequence->Join(engine::ScaleTo(light.Owner(), 1 + _holdEffectScaleDelta, _tapHoldEffectDuration));
        _onTapHoldSequence->Join(FadeTo(light, 1, _tapHoldEffectDuration));
    }
    _onTapHoldSequence->SetEase(engine::Ease::OutSine).SetTarget(Owner()).Keep().Pause();
}

void TileFlick::PlayOnTapHoldEffect(bool holding) {
    if (_onTapHoldSequence->Playing()) _onTapHoldSequence->Complete();
    if (holding) _onTapHoldSequence->PlayForward();
    else _onTapHoldSequence->PlayBackwards();
}

void TileFlick::OnPointerDown(const engine::PointerEvent& event) {
    TileBase::OnPointerDown(event);
    PlayOnTapHoldEffect(true);
}

// With several fingers on it, each one's way counts from its own press.
void TileFlick::OnDrag(const engine::PointerEvent& event) {
    if (isHit || GamePlayCore::Instance().lockTap) return;
    const engine::Vec2 from = event.press.screen;
    _swipeResult = _swipeDetector->EvaluateSwipe(from, event.current.screen, GetNoteDirection(*noteData));
    if (_debugVisualizer) {
        const Vec3 start = CurrentCamera()->ScreenToWorld({from, 0});
        _debugVisualizer->UpdateUserDragLine({Vec2(start), 0}, event.current.world);
    }
    if (_swipeResult == SwipeResult::WrongDirection) OnTileHit_Wrong(*this, event.current.world);
    if (_swipeResult == SwipeResult::Success) Hit(_centerWorldPosition);
}

void TileFlick::OnLift(const engine::PointerEvent& event) {
    TileBase::OnLift(event);
    if (_debugVisualizer) _debugVisualizer->HideUserDragLine();
    PlayOnTapHoldEffect(false);
    if (_swipeResult == SwipeResult::Undefined && !isHit) OnTileHit_Wrong(*this, event.current.world);
}

void TileFlick::Hit(Vec3 worldPosition) {
    if (isHit) return;
    TileBase::Hit(worldPosition);
    if (!isHit) return;
    ProcessHitFeedback();
    OnHitCompleted();
}

void TileFlick::DoHitEffect(Vec3 worldPosition) {
    TileBase::DoHitEffect(worldPosition);
    if (feverSprite) feverSprite->color.a = kHitAlpha;
    sprite->color.a = kHitAlpha;
    if (_tapHoldEffectRenderer) _tapHoldEffectRenderer->SetEnabled(false);
}

void TileFlick::ProcessHitFeedback() {
    ShowHitEffect(CalculateLocalHitPrecision(), Position() + Vec3(0, tileSizeX / 2, 0));
    if (_directionVisualOverlay) _directionVisualOverlay->SetEnabled(false);
}

// Only for the effect; the score has a judge of its own.
HitPrecision TileFlick::CalculateLocalHitPrecision() const {
    const GamePlayCore& core = GamePlayCore::Instance();
    return core.Judge(std::abs(Position().y + tileSizeY / 2 - core.perfectLine->Position().y));
}

void TileFlick::ShowHitEffect(HitPrecision precision, Vec3 position) const {
    if (Singleton::FeatureConfig().DefaultTextEffect.IsEnabled()) return;
    if (precision == HitPrecision::PERFECT) _perfectAnim.Hit(position);
    if (precision == HitPrecision::GREAT) _greatAnim.Hit(position);
}

}  // namespace game
