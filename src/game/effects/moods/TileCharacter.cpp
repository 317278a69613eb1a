/*
 * Dresses a short tile's head and body in the manager's current skin and animates both when the
 * tile is hit. Setup prepares the tile for a note and clears the hit flag; a hit sets the flag,
 * starts the squash and changes to the tapped sprites. A change of skin comes in through the
 * manager's event and keeps whichever look the flag asks for.
 */
#include "game/effects/moods/TileCharacter.h"

#include "engine/motion/PictureTweens.h"
#include "engine/motion/Sequence.h"
#include "game/effects/camera/DeviceIdentifier.h"
#include "game/effects/moods/SkinManager.h"

namespace game {
namespace {

// Squash, stretch and back, with a flash.
void AddHit(engine::Sequence& hit, engine::SpriteRenderer& part, float seconds, float squash, float stretch,
            engine::Color flash) {
    using engine::Ease;
    engine::Entity& object = part.Owner();
    const engine::Vec3 rest = object.LocalScale();
    // With 0.3 seconds the part is squashed until 0.105, stretched until 0.24 and back at rest at
    // 0.3. The flash peaks at 0.0525 and has faded by 0.2475.
    hit.Insert(0, engine::ScaleTo(object, rest * squash, 0.35f * seconds).SetEase(Ease::InSine))
        .Insert(0.35f * seconds, engine::ScaleTo(object, rest * stretch, 0.45f * seconds).SetEase(Ease::OutSine))
        .Insert(0.8f * seconds, engine::ScaleTo(object, rest, 0.2f * seconds).SetEase(Ease::OutSine))
        .Insert(0, engine::ColorTo(part, flash, 0.175f * seconds).SetEase(Ease::Linear))
        .Insert(0.175f * seconds, engine::ColorTo(part, {}, 0.65f * seconds).SetEase(Ease::Linear));
}

}  // namespace

void TileCharacter::OnFirstFrame() {
    if (SkinManager* skins = SkinManager::Instance()) skins->OnSkinChanged += {this, &TileCharacter::ApplySkin};
}

void TileCharacter::Setup(const NotePtr& note, const Place& place) {
    const bool isTablet = DeviceIdentifier::IsTablet();
    // The last hit must be over before scales and colours are read and set below, or its tweens
    // would go on writing to them.
    hitSequence.Kill(true);
    Place shorter = place;
    shorter.sizeY = isTablet ? 4.5f : 3.8f;
    TileShort::Setup(note, shorter);
    hasBeenHit = false;
    headRenderer->color = bodyRenderer->color = {};
    const Vec3 body = bodyRenderer->Owner().LocalScale() / (isTablet ? 1.2f : 1.0f);
    // The head takes the body's scale with x and y swapped and keeps its own z. On a tablet, a
    // body of 1.2 by 2.4 gives a head of 2 by 1.
    headRenderer->Owner().SetLocalScale({body.y, body.x, headRenderer->Owner().LocalScale().z});
    ApplySkin();
}

void TileCharacter::ApplySkin() {
    const SkinManager* skins = SkinManager::Instance();
    if (!skins || !skins->GetCurrentSkin()) return;
    currentSkinForThisTile = *skins->GetCurrentSkin();
    Wear();
}

void TileCharacter::Wear() const {
    if (!currentSkinForThisTile) return;
    headRenderer->sprite = hasBeenHit ? currentSkinForThisTile->headTapped : currentSkinForThisTile->headNormal;
    bodyRenderer->sprite = hasBeenHit ? currentSkinForThisTile->bodyTapped : currentSkinForThisTile->bodyNormal;
    headRenderer->SetEnabled(true);
    bodyRenderer->SetEnabled(true);
}

void TileCharacter::DoHitEffect(Vec3 worldPosition) {
    TileShort::DoHitEffect(worldPosition);
    // A repeated hit gets the base effect but no second sequence, which would take a half-squashed
    // scale as its rest.
    if (std::exchange(hasBeenHit, true)) return;
    engine::Sequence hit;
    AddHit(hit, *headRenderer, effectDuration, headSquashMultiplier, headStretchMultiplier, flashColor);
    AddHit(hit, *bodyRenderer, effectDuration, bodySquashMultiplier, bodyStretchMultiplier,
           flashColor.WithAlpha(bodyFlashOpacity));
    hitSequence = hit.SetLife(*this);
    Wear();
}

}  // namespace game
