#pragma once
#include "game/tiles/long/TileLong.h"

namespace game {

// A long tile that hangs from its end: while it is held, it shrinks from below, and its head climbs with the finger.
class TileLongCustomMeow : public TileLong {
public:
    engine::Ref<engine::Entity> spriteEffect;                 // where the climb begins
    engine::Ref<engine::SpriteRenderer> headTile;             // climbs
    engine::Ref<EffectPlayer> FxHitTile;                      // at the head, while it does
    engine::Ref<EffectPlayer> FxHitTileLongEnd;               // when it has arrived
    engine::Ref<engine::SpriteRenderer> spriteEffectOverLay;  // lights the whole lane
    float distanFillNoteWithTouch = 1;                        // by which fading is behind the head, in fever

    void SetSize(float sizeX, float sizeY) override;
    void SetLengthSpriteLong(float length) override;
    void Hit(Vec3 worldPosition) override;
    void DoHitEffect(Vec3 worldPosition) override;
    void OnLift(const engine::PointerEvent& event) override;
    float GetYTop() const override;  // where its head arrives; there is still some of its body above
    bool IsTotallyOutOfScreen(float bottomY) const override { return TileLong::GetYTop() < bottomY; }
    bool IsYInsideTouchableRange(Vec3 point) const override;
    float GetCompletePercent() const override;

    DESCRIBED(TileLongCustomMeow, spriteEffect, headTile, FxHitTile, FxHitTileLongEnd, spriteEffectOverLay,
              distanFillNoteWithTouch)

protected:
    void FollowFinger(Vec3 place) override;
    bool& IsPlayingHaptic() override;  // one for all of them

private:
    void EndHitEffect(bool endTile);
    void CompleteTile();
    std::optional<float> distanceStartEffectNote;  // from the start of the climb to the finger
    float climbed_ = 0;                            // height in the world
};

}  // namespace game
