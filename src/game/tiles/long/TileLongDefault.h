#pragma once
#include "game/tiles/long/TileLong.h"
#include "game/tiles/long/TileLongDissolveConfig.h"

namespace engine {
class Sprite;
}

namespace game {

// The usual long tile: it fills with light up to the finger that holds it, and is done when the light reaches its end.
class TileLongDefault : public TileLong, public engine::IDrag {
public:
    // --- for a theme that lets it dissolve instead, and then says itself when it is done
    engine::Event<const engine::PointerEvent&> OnDragUpdate;
    engine::Event<> OnEndHitEffect;
    engine::Event<Vec3> OnUpdate;  // with the place that was pressed
    engine::Event<> TileLongDefault_OnPointerUp;
    engine::Delegate<float()> OnGetDissolveCompletePercent;

    engine::Ref<engine::SpriteRenderer> spriteEffect;  // the light
    engine::Ref<engine::Sprite> s1, s2, s3;            // its pictures: usual, of the second of a pair, in fever
    engine::Ref<engine::Entity> blinkEffect;           // at the light's end
    engine::Ref<engine::SpriteRenderer> spriteCircle;  // says where to press
    engine::Ref<engine::SpriteRenderer> spriteLine;    // from there to the tile's end
    engine::Ref<engine::Entity> effectTouch;           // under the finger
    engine::Ref<EffectPlayer> completeHeadEffect;
    float distanFillNoteWithTouch = 1;  // by which the light is ahead of the finger
    TileLongDissolveConfig dissolve;

    void SetSize(float sizeX, float sizeY) override;
    void SetLengthSpriteLong(float length) override;
    void Hit(Vec3 worldPosition) override;
    void DoHitEffect(Vec3 worldPosition) override;
    void OnHitCompleted() override;
    void OnLift(const engine::PointerEvent& event) override;
    void OnDrag(const engine::PointerEvent& event) override { OnDragUpdate(event); }
    void OnReuse() override;
    float GetCompletePercent() const override;

    DESCRIBED(TileLongDefault, spriteEffect, s1, s2, s3, blinkEffect, spriteCircle, spriteLine, effectTouch,
              completeHeadEffect, distanFillNoteWithTouch, dissolve)

protected:
    void OnCreated() override;
    void OnDestroyed() override;
    void OnFeverModeActivate(const Message& message) override;
    void OnCreativeThemeChange(const Message& message) override;
    void FollowFinger(Vec3 place) override;
    virtual float GetSpriteLineOffsetY() const { return tileSizeY / 3; }  // between the line's end and the tile's
    virtual void EndHitEffect();
    virtual void UpdateSpriteSize() {}  // the light has grown

    void ShowFillUpTo(float fingerY);
    void CompleteTile();

    bool _isDissolveMode = false;
    Vec3 lastUpdatePos{0};

private:
    void ResetContent(bool isShow);
    void SetCorrectSpriteEffect();
    void PlaceHead(float y);
    float widened_ = 0;  // by how much its pictures are wider than drawn, once it was sized
};

}  // namespace game
