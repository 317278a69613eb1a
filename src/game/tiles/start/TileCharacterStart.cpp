/*
 * Builds the start tile from a head and a body and animates the head on a tap. ShowAtLane sizes
 * the tile, places it and fits the head to the body; enabling it again brings back the normal
 * pictures, colour and scale. A tap swaps the pictures and plays a squash, then leaves the start
 * of the round to TileStart.
 */
#include "game/tiles/start/TileCharacterStart.h"

#include "engine/draw/Screen.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/TweenValue.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/ui/TovHelpers.h"

namespace game {
namespace {

bool IsTablet() {
    // Goes by width over height alone: 1536 by 2048 gives 0.75 and counts, 1080 by 2340 gives 0.46
    // and does not.
    const engine::Vec2 screen = engine::TheScreen().Size();
    return screen.x / screen.y > 0.5f;
}

}  // namespace

void TileCharacterStart::OnCreated() {
    if (headRenderer) originalHeadScale_ = headRenderer->Owner().LocalScale();
}

void TileCharacterStart::OnEnabled() {
    TileStart::OnEnabled();
    // A hit still running would write over the scale and colour restored below.
    hitSequence_.Kill();
    if (headRenderer) {
        headRenderer->Owner().SetLocalScale(originalHeadScale_);
        headRenderer->color = {};
    }
    Wear(headNormal, bodyNormal);
}

void TileCharacterStart::Wear(const engine::Ref<engine::Sprite>& head, const engine::Ref<engine::Sprite>& body) {
    if (headRenderer && head) headRenderer->sprite = head;
    if (bodyRenderer && body) bodyRenderer->sprite = body;
}

void TileCharacterStart::ShowAtLane(int newLane) {
    TileStart::ShowAtLane(newLane);
    TovHelpers::SetSize(*sprite, GamePlayCore::Instance().tileSizeX, IsTablet() ? 4.5f : 3.8f);
    // Placed again because the base class did so with the old size, and the height decides the
    // position.
    SetLane(newLane);
    FitHead();
}

void TileCharacterStart::SetLane(int newLane) {
    lane = newLane;
    Owner().SetPosition({GamePlayCore::Instance().GetXByLane(lane), PlaceOfLine() - (IsTablet() ? 0.1f : yOffset), 0});
}

// The head lies across its body.
void TileCharacterStart::FitHead() {
    if (!headRenderer || !bodyRenderer) return;
    const engine::Vec3 body = bodyRenderer->Owner().LocalScale();
    const float smaller = IsTablet() ? 1.15f : 1;
    // The axes are swapped: a body of 2 by 3 gives a head of 3 by 2, or about 2.61 by 1.74 on a
    // tablet.
    originalHeadScale_ = {body.y / smaller, body.x / smaller, originalHeadScale_.z};
    headRenderer->Owner().SetLocalScale(originalHeadScale_);
}

void TileCharacterStart::OnPointerClick(const engine::PointerEvent& event) {
    if (!bIsTileForPreviewUnlock) {
        PlayHit();
        Wear(headTappedSprite, bodyTappedSprite);
    }
    TileStart::OnPointerClick(event);
}

void TileCharacterStart::PlayHit() {
    if (!headRenderer) return;
    hitSequence_.Kill();
    engine::SpriteRenderer& head = *headRenderer;
    const engine::Vec3 scale = head.Owner().LocalScale();
    const auto to = [&](float factor, float share, engine::Ease ease) {
        return engine::ScaleTo(head.Owner(), scale * factor, effectDuration * share).SetEase(ease);
    };
    const auto tint = [&](engine::Color color, float share) {
        const engine::Ref<engine::SpriteRenderer> one = head;
        return engine::TweenOf<engine::Color>(
            head, [one] { return one->color; }, [one](const engine::Color& c) { one->color = c; }, color,
            effectDuration * share);
    };
    engine::Sequence hit;
    hit.Append(to(squashScaleMultiplier, 0.35f, engine::Ease::InSine));
    hit.Append(to(stretchScaleMultiplier, 0.45f, engine::Ease::OutSine));
    hit.Append(to(1, 0.2f, engine::Ease::OutSine));
    hit.Insert(0, tint(flashColor, 0.175f));
    // With 0.3 s in all, the flash peaks at about 0.05 s and has faded by 0.25 s, before the last
    // stretch settles.
    hit.Insert(effectDuration * 0.175f, tint({}, 0.65f));
    hitSequence_ = hit;
}

}  // namespace game
