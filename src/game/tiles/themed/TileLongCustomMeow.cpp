#include "game/tiles/themed/TileLongCustomMeow.h"

#include "engine/base/PerRun.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/space/BoxCollider.h"
#include "game/gameplay/tiles/SpriteFades.h"
#include "game/tiles/EffectPlayer.h"
#include "game/ui/TovHelpers.h"

namespace game {
namespace {

constexpr float kLaneHeight = 30;  // more than a screen
constexpr float kHeadRoom = 4;     // between the head's way and the tile's end
constexpr double kFadeSeconds = 0.15;

struct Tremble {
    bool isPlaying = false;
};
engine::PerRun<Tremble> tremble;

}  // namespace

bool& TileLongCustomMeow::IsPlayingHaptic() { return tremble->isPlaying; }

void TileLongCustomMeow::SetSize(float sizeX, float sizeY) {
    TileLong::SetSize(sizeX, sizeY);
    if (feverSprite) TovHelpers::SetSizeX(*feverSprite, sizeX);
    if (headTile) {
        TovHelpers::SetSizeX(*headTile, sizeX);
        headTile->Owner().SetLocalPosition(Vec3(0));
        headTile->color.a = 1;
    }
    if (spriteEffectOverLay) {
        TovHelpers::SetSize(*spriteEffectOverLay, sizeX, kLaneHeight);
        spriteEffectOverLay->color.a = 0;
    }
}

void TileLongCustomMeow::SetLengthSpriteLong(float length) {
    TileLong::SetLengthSpriteLong(length);
    if (feverSprite) feverSprite->size = {feverSprite->Size().x, length};
    spriteEffect->SetLocalPosition(Vec3(0));
    spriteLong->Owner().SetLocalPosition({0, length, 0});
    if (auto* touchable = spriteLong->Owner().Get<engine::BoxCollider>()) {
        touchable->SetOffset({touchable->Offset().x, -length / 2});
    }
    distanceStartEffectNote.reset();
    climbed_ = 0;
}

float TileLongCustomMeow::GetYTop() const { return Position().y + currentLength - kHeadRoom; }

bool TileLongCustomMeow::IsYInsideTouchableRange(Vec3 point) const {
    return point.y >= Position().y && point.y <= TileLong::GetYTop();
}

void TileLongCustomMeow::Hit(Vec3 worldPosition) {
    TileLong::Hit(worldPosition);
    StartHaptic();
}

void TileLongCustomMeow::DoHitEffect(Vec3 worldPosition) {
    finger.Press(worldPosition);
    if (spriteEffectOverLay) FadeTo(*spriteEffectOverLay, 1, kFadeSeconds);
    if (FxHitTile) FxHitTile->Play();
}

void TileLongCustomMeow::FollowFinger(Vec3 place) {
    const Vec3 start = spriteEffect->Position();
    if (!distanceStartEffectNote) distanceStartEffectNote = place.y - start.y;
    climbed_ = place.y - *distanceStartEffectNote;
    const Vec3 head(start.x, climbed_, 0);
    if (headTile) headTile->Owner().SetPosition(head);
    for (const auto& effect : {FxHitTile, FxHitTileLongEnd}) {
        if (effect) effect->Owner().SetPosition(head);
    }
    const float way = climbed_ - start.y;
    if (way > 0) {
        const float left = std::clamp(currentLength - way, 0.0f, currentLength);
        spriteLong->SetEnabled(left > 0 && !ShowsFever());
        spriteLong->size = {spriteLong->Size().x, left};
        FadeHeldPart(way, distanFillNoteWithTouch, currentLength);
    }
    if (GetYTop() <= climbed_) CompleteTile();
}

void TileLongCustomMeow::OnLift(const engine::PointerEvent& event) {
    TileLong::OnLift(event);
    if (!isHit) return;
    EndHitEffect(false);
    StopHaptic();
}

void TileLongCustomMeow::EndHitEffect(bool endTile) {
    finger.Lift();
    distanceStartEffectNote.reset();
    if (endTile && FxHitTileLongEnd) FxHitTileLongEnd->Play();
    if (spriteEffectOverLay) FadeTo(*spriteEffectOverLay, 0, kFadeSeconds);
    if (FxHitTile) FxHitTile->Clear();
}

void TileLongCustomMeow::CompleteTile() {
    EndHitEffect(true);
    spriteLong->color.a = 0;
    if (headTile) headTile->color.a = 0;
    OnTileHit_Completed(*this);
    if (ShowsFever()) SetFillMasks(1, 1);
}

float TileLongCustomMeow::GetCompletePercent() const {
    return isHit ? std::clamp(climbed_ / GetYTop(), 0.0f, 1.0f) : 0;
}

}  // namespace game
