#include "game/tiles/long/TileLongDefault.h"

#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/TweenValue.h"
#include "engine/space/BoxCollider.h"
#include "game/config/features/FeatureConfig.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/judging/score/BonusScoreInLongTile.h"
#include "game/kit/Singleton.h"
#include "game/themes/tiles/TileDissolve.h"
#include "game/tiles/EffectPlayer.h"
#include "game/ui/TovHelpers.h"
#include "game/ui/helpers/ObjectExtensions.h"

namespace game {
namespace {

constexpr float kCompletedAlpha = 0.2f;
constexpr float kTouchScale = 3;
constexpr double kTouchSeconds = 0.3;

void Widen(engine::Entity& part, engine::Vec3 scale) {
    part.SetLocalScale(scale);
    TovHelpers::SetX(part, part.Parent()->Position().x);
}

}  // namespace

void TileLongDefault::OnCreated() {
    TileLong::OnCreated();
    spriteEffect->mode = engine::SpriteMode::Sliced;
    SetActiveIfNotNull(effectTouch, false);
    if (completeHeadEffect) completeHeadEffect->Clear();
    const TileLongDissolveConfig config = TileDissolveEffectHandler::ConfigOfTheme(dissolve);
    _isDissolveMode = TileDissolveEffectHandler::ShouldUseDissolve(config);
    if (!_isDissolveMode) return;
    const GamePlayCore* core = GamePlayCore::GetInstance(false);
    Owner().GetOrAdd<TileDissolveEffectHandler>().Initialize(core ? core->Signals() : nullptr, config);
}

void TileLongDefault::OnDestroyed() {
    if (completeHeadEffect) engine::Destroy(completeHeadEffect->Owner());
}

void TileLongDefault::OnCreativeThemeChange(const Message& message) {
    TileLong::OnCreativeThemeChange(message);
    if (const auto picture = ChangeFill(message, *spriteEffect)) s1 = s2 = s3 = picture;
}

void TileLongDefault::OnReuse() {
    ResetContent(true);
    spriteLong->color.a = 1;
    if (auto* touchable = spriteLong->Owner().Get<engine::BoxCollider>()) touchable->SetEnabled(true);
    SetActiveIfNotNull(effectTouch, false);
    SetActiveIfNotNull(blinkEffect, false);
    if (completeHeadEffect) {
        completeHeadEffect->Clear();
        completeHeadEffect->Owner().SetParent(&Owner());
        completeHeadEffect->Owner().SetLocalPosition(Vec3(0));
    }
    lastUpdatePos = Vec3(0);
    attachedOverlay = nullptr;
}

// --- its size

void TileLongDefault::SetSize(float sizeX, float sizeY) {
    TileLong::SetSize(sizeX, sizeY);
    const float before = spriteEffect->WorldBounds().Size().x;
    TovHelpers::SetSizeX(*spriteEffect, sizeX);
    if (widened_ == 0) widened_ = before > 0 ? sizeX / before : 1;
    if (isUsePadding) {
        const Vec3 scale = spriteEffect->Owner().LocalScale();
        spriteEffect->Owner().SetLocalScale({sprite->Owner().LocalScale().x * paddingTile.x, scale.y, 0});
    }
    if (blinkEffect) Widen(*blinkEffect, Vec3(2 * widened_));
    if (spriteCircle) Widen(spriteCircle->Owner(), Vec3(widened_));
    if (spriteLine) spriteLine->Owner().SetLocalScale({widened_, 1, 1});
    if (feverSprite) TovHelpers::SetSizeX(*feverSprite, sizeX);
    ResetContent(true);
    if (scoreBonus) scoreBonus->SetDistantWithTop(2);
}

void TileLongDefault::SetLengthSpriteLong(float length) {
    TileLong::SetLengthSpriteLong(length);
    PlaceHead(Position().y + tileSizeY / 2);
    spriteEffect->SetEnabled(false);
    spriteEffect->Owner().SetLocalPosition(Vec3(0));
    if (feverSprite) feverSprite->size = {feverSprite->Size().x, length};
}

// Where to press, and the line that runs from there to the tile's end.
void TileLongDefault::PlaceHead(float y) {
    if (!spriteCircle) return;
    TovHelpers::SetY(spriteCircle->Owner(), y);
    if (!spriteLine) return;
    const float from = y + spriteCircle->WorldBounds().Size().y / 2;
    const float length = GetYTop() - GetSpriteLineOffsetY() - from;
    TovHelpers::SetY(spriteLine->Owner(), from);
    spriteLine->size = {spriteLine->Size().x, length};
    spriteLine->SetEnabled(length > 0);
}

void TileLongDefault::ResetContent(bool isShow) {
    SetEnabledIfNotNull(spriteEffect, isShow);
    SetEnabledIfNotNull(spriteCircle, isShow);
    SetEnabledIfNotNull(spriteLine, isShow);
}

// --- held

void TileLongDefault::Hit(Vec3 worldPosition) {
    TileLong::Hit(worldPosition);
    StartHaptic();
}

void TileLongDefault::DoHitEffect(Vec3 worldPosition) {
    OnDoHitEffect(worldPosition);
    finger.Press(worldPosition);
    SetCorrectSpriteEffect();
    if (_isDissolveMode || !GamePlayCore::Instance().GetVFXState(VfxId::TapEffect)) return;
    SetActiveIfNotNull(blinkEffect, true);
    if (!effectTouch) return;
    effectTouch->SetActive(true);
    effectTouch->SetPosition({Position().x, worldPosition.y, 0});
    engine::TheTweens().Kill(*effectTouch);
    engine::ScaleTo(*effectTouch, kTouchScale, kTouchSeconds);
}

void TileLongDefault::SetCorrectSpriteEffect() {
    if (ShowsFever() && s3) {
        spriteEffect->sprite = s3;
        spriteEffect->color = {};
    } else if (s1 && s2) {
        spriteEffect->sprite = IsSecondOfPair() ? s2 : s1;
    }
}

void TileLongDefault::FollowFinger(Vec3 place) {
    if (_isDissolveMode) {
        OnUpdate(place);
        if (effectTouch) effectTouch->SetPosition(Position());
        if (blinkEffect) blinkEffect->SetPosition(Position());
        if (completeHeadEffect) TovHelpers::SetY(completeHeadEffect->Owner(), place.y + distanFillNoteWithTouch);
        return;
    }
    if (effectTouch) TovHelpers::SetY(*effectTouch, place.y);
    ShowFillUpTo(place.y);
    lastUpdatePos = place + Vec3(0, distanFillNoteWithTouch, 0);
    if (GetYTop() <= lastUpdatePos.y) OnHitCompleted();
}

void TileLongDefault::ShowFillUpTo(float fingerY) {
    const float end = fingerY + distanFillNoteWithTouch;
    if (blinkEffect) TovHelpers::SetY(*blinkEffect, end);
    if (completeHeadEffect) TovHelpers::SetY(completeHeadEffect->Owner(), end);
    PlaceHead(std::max(fingerY, Position().y));
    const float lit = end - spriteEffect->Owner().Position().y;
    if (lit <= 0) return;
    spriteEffect->SetEnabled(true);
    spriteEffect->size = {spriteEffect->Size().x, lit};
    UpdateSpriteSize();
    FadeHeldPart(lit, distanFillNoteWithTouch, spriteLong->WorldBounds().Size().y);
}

void TileLongDefault::OnLift(const engine::PointerEvent& event) {
    TileLong::OnLift(event);
    if (isHit) {
        EndHitEffect();
        StopHaptic();
    }
    TileLongDefault_OnPointerUp();
}

void TileLongDefault::EndHitEffect() {
    OnEndHitEffect();
    const bool wasHeld = finger.IsDown();
    finger.Lift();
    SetActiveIfNotNull(blinkEffect, false);
    if (effectTouch) {
        engine::Entity* const touch = effectTouch.Get();
        engine::TheTweens().Kill(*touch);
        engine::ScaleTo(*touch, 0, kTouchSeconds)
            .OnUpdate({*this, [this, touch] { TovHelpers::SetY(*touch, finger.Place().y); }})
            .OnComplete({*touch, [touch] { touch->SetActive(false); }});
    }
    if (!completeHeadEffect || !wasHeld) return;
    completeHeadEffect->Owner().SetParent(&CurrentCamera()->Owner());  // it stays where the finger was
    completeHeadEffect->Play();
}

void TileLongDefault::CompleteTile() {
    FinishTicks();
    EndHitEffect();
    ResetContent(false);
    spriteLong->color.a = kCompletedAlpha;
    TileBase::DoHitEffect(Position());
    if (auto* touchable = spriteLong->Owner().Get<engine::BoxCollider>()) touchable->SetEnabled(false);
    const bool counts = !Singleton::FeatureConfig().NewDefaultTheme.IsEnabled();
    if (scoreBonus && counts) bonus = scoreBonus->AddAndShowScore(*this);
    OnTileHit_Completed(*this);
    if (ShowsFever()) SetFillMasks(1, 1);
}

// Listeners hear twice that it is done: with its bonus, and again after the phone has trembled.
void TileLongDefault::OnHitCompleted() {
    CompleteTile();
    TileLong::OnHitCompleted();
}

float TileLongDefault::GetCompletePercent() const {
    if (!isHit) return 0;
    if (_isDissolveMode) return OnGetDissolveCompletePercent ? OnGetDissolveCompletePercent() : 0;
    return std::clamp(lastUpdatePos.y / GetYTop(), 0.0f, 1.0f);
}

void TileLongDefault::OnFeverModeActivate(const Message& message) {
    TileLong::OnFeverModeActivate(message);
    if (!ignoreFeverMess) SetCorrectSpriteEffect();
}

}  // namespace game
