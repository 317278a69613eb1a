#include "game/tiles/themed/TileShortCustomMeow.h"

#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "game/gameplay/tiles/SpriteFades.h"
#include "game/tiles/EffectPlayer.h"
#include "game/ui/TovHelpers.h"

namespace game {
namespace {

constexpr float kFlashHeight = 30;  // more than a screen
constexpr double kFlashSeconds = 0.15;

}  // namespace

void TileShortCustomMeow::SetBoxSize(float sizeX, float sizeY, float offsetY) {
    TileShort::SetBoxSize(sizeX, sizeY, offsetY);
    if (!spriteEffectOverLay) return;
    spriteEffectOverLay->Owner().SetLocalScale(sprite->Owner().LocalScale());
    TovHelpers::SetSize(*spriteEffectOverLay, sizeX, kFlashHeight);
    spriteEffectOverLay->color.a = 0;
}

void TileShortCustomMeow::Setup(const NotePtr& note, const Place& place) {
    TileShort::Setup(note, place);
    if (!FxHitTile) return;
    transParticle = FxHitTile->Owner();
    if (CurrentCamera()) transParticle->SetParent(&CurrentCamera()->Owner());
}

void TileShortCustomMeow::DoHitEffect(Vec3) {
    if (spriteEffectOverLay) { FadeTo(*spriteEffectOverLay, 1, kFlashSeconds).SetLoops(2, engine::LoopKind::Yoyo); }
    if (transParticle) {
        transParticle->SetPosition(EffectPlace());
        FxHitTile->Play();
    }
    sprite->color.a = 0;
}

}  // namespace game
