#pragma once
#include "game/tiles/long/TileLong.h"

namespace engine {
class Sprite;
}

namespace game {

class MoodIcons;

// A long tile of a theme: it fills up to the finger, and never back.
class TileLongCustom : public TileLong {
public:
    engine::Ref<engine::SpriteRenderer> spriteEffect;       // what it is filled with
    engine::Ref<engine::Sprite> s1, s2;                     // pictures of that: usual, of the second of a pair
    engine::Ref<engine::SpriteRenderer> spriteLine;         // from its head to its end
    engine::Ref<EffectPlayer> effectTouch, effectEndTouch;  // under the finger, and when that goes
    bool setSizeTouchEffect = false;                        // they are as wide as the tile
    float distanFillNoteWithTouch = 1;                      // by which the filling is ahead of the finger
    engine::Ref<MoodIcons> moodIcons;

    void SetSize(float sizeX, float sizeY) override;
    void SetLengthSpriteLong(float length) override;
    void DoHitEffect(Vec3 worldPosition) override;
    void OnLift(const engine::PointerEvent& event) override;
    void OnHitCompleted() override;
    float GetCompletePercent() const override;

    DESCRIBED(TileLongCustom, spriteEffect, s1, s2, spriteLine, effectTouch, effectEndTouch, setSizeTouchEffect,
              distanFillNoteWithTouch, moodIcons)

protected:
    void FollowFinger(Vec3 place) override;
    void OnCreativeThemeChange(const Message& message) override;
    virtual void DoUpdateHitEffect(Vec3 filledTo);
    virtual void ResetContent(bool isShow);
    virtual void EndHitEffect();
    virtual void CompleteTile();
    float Filled(Vec3 filledTo) const;

private:
    Vec3 lastUpdatePos{0};
};

}  // namespace game
