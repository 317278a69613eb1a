#include "game/tiles/themed/TileLongCustom.h"

#include "engine/draw/SpriteRenderer.h"
#include "game/gameplay/judging/score/BonusScoreInLongTile.h"
#include "game/tiles/EffectPlayer.h"
#include "game/tiles/themed/MoodIcons.h"
#include "game/ui/TovHelpers.h"

namespace game {

void TileLongCustom::OnCreativeThemeChange(const Message& message) {
    TileLong::OnCreativeThemeChange(message);
    if (const auto picture = ChangeFill(message, *spriteEffect)) s1 = s2 = picture;
}

void TileLongCustom::SetSize(float sizeX, float sizeY) {
    TileLong::SetSize(sizeX, sizeY);
    TovHelpers::SetSizeX(*spriteEffect, sizeX);
    if (isUsePadding) {
        const Vec3 scale = spriteEffect->Owner().LocalScale();
        spriteEffect->Owner().SetLocalScale({sprite->Owner().LocalScale().x * paddingTile.x, scale.y, 0});
    }
    lastUpdatePos = Vec3(0);
    ResetContent(true);
}

void TileLongCustom::SetLengthSpriteLong(float length) {
    TileLong::SetLengthSpriteLong(length);
    spriteEffect->SetEnabled(false);
    if (!spriteLine) return;
    const float from = spriteLine->Owner().Position().y;
    spriteLine->size = {spriteLine->Size().x, GetYTop() - tileSizeY / 3 - from};
}

void TileLongCustom::ResetContent(bool isShow) {
    spriteEffect->SetEnabled(isShow);
    if (spriteLine) spriteLine->SetEnabled(isShow);
    if (effectTouch) effectTouch->Clear();
    for (const auto& effect : {effectTouch, effectEndTouch}) {
        if (setSizeTouchEffect && effect) effect->Owner().SetLocalScale(spriteLong->Owner().LocalScale());
    }
}

void TileLongCustom::DoHitEffect(Vec3 worldPosition) {
    finger.Press(worldPosition);
    if (s1 && s2) spriteEffect->sprite = IsSecondOfPair() ? s2 : s1;
    spriteEffect->SetEnabled(false);
    spriteEffect->size.y = 0;
    if (!effectTouch) return;
    effectTouch->Owner().SetPosition({Position().x, worldPosition.y, 0});
    effectTouch->Play();
}

void TileLongCustom::FollowFinger(Vec3 place) {
    lastUpdatePos = place + Vec3(0, distanFillNoteWithTouch, 0);
    DoUpdateHitEffect(lastUpdatePos);
    if (lastUpdatePos.y >= GetYTop()) OnHitCompleted();
}

float TileLongCustom::Filled(Vec3 filledTo) const { return std::abs(filledTo.y - spriteEffect->Owner().Position().y); }

void TileLongCustom::DoUpdateHitEffect(Vec3 filledTo) {
    if (effectTouch) TovHelpers::SetY(effectTouch->Owner(), filledTo.y);
    if (effectEndTouch) TovHelpers::SetY(effectEndTouch->Owner(), filledTo.y);
    spriteEffect->SetEnabled(true);
    spriteEffect->size = {spriteEffect->Size().x, std::max(spriteEffect->size.y, Filled(filledTo))};
}

void TileLongCustom::OnLift(const engine::PointerEvent& event) {
    TileLong::OnLift(event);
    if (isHit) EndHitEffect();
}

void TileLongCustom::EndHitEffect() {
    const bool wasHeld = finger.IsDown();
    finger.Lift();
    if (effectTouch) effectTouch->Clear();
    if (moodIcons && effectEndTouch && wasHeld) effectEndTouch->Play();
}

void TileLongCustom::CompleteTile() {
    constexpr float kCompletedAlpha = 0.4f;
    FinishTicks();
    EndHitEffect();
    ResetContent(false);
    spriteLong->color.a = kCompletedAlpha;
    if (scoreBonus) bonus = scoreBonus->AddAndShowScore(*this);
    OnTileHit_Completed(*this);
}

// Listeners hear twice that it is done, as with every long tile.
void TileLongCustom::OnHitCompleted() {
    CompleteTile();
    TileLong::OnHitCompleted();
}

float TileLongCustom::GetCompletePercent() const {
    return isHit ? std::clamp(lastUpdatePos.y / GetYTop(), 0.0f, 1.0f) : 0;
}

}  // namespace game
