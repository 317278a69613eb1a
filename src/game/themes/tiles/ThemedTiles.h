#pragma once
// Variations of the short and the long tile that themes may use.
#include "game/kit/bus/MessageBus.h"
#include "game/tiles/long/TileLongDefault.h"
#include "game/tiles/short/TileShort.h"
#include "game/tiles/themed/TileLongCustom.h"
#include "game/ui/TovHelpers.h"

namespace game {

// A picture rides on its filling.
class TileLongCapybara : public TileLongCustom {
public:
    engine::Ref<engine::Entity> _spriteTouchEffect;
    void SetActiveTouchEffect(bool active) const;
    void SetSize(float sizeX, float sizeY) override;
    void SetLengthSpriteLong(float length) override;
    void DoHitEffect(Vec3 worldPosition) override;
    DESCRIBED(TileLongCapybara, _spriteTouchEffect)

protected:
    void DoUpdateHitEffect(Vec3 filledTo) override;
    void EndHitEffect() override;
};

// Its hit box lies on its scaled head, and a line runs up its middle.
class TileLongCircular : public TileLongDefault {
public:
    engine::Ref<engine::SpriteRenderer> middleLineSprite;
    void SetBoxSize(float sizeX, float sizeY, float offsetY) override;
    DESCRIBED(TileLongCircular, middleLineSprite)
};

struct MoodChangeEffectData {
    engine::Ref<engine::Sprite> effectSprite, blinkSprite;
    DESCRIBED(MoodChangeEffectData, effectSprite, blinkSprite)
};

// Its filling goes with the background, and its line gives way to the filling.
class TileLongOverlayKpop : public TileLongDefault {
public:
    std::vector<MoodChangeEffectData> _effectData;  // by background
    float _spriteLineOffsetWithTile = 1, _spriteLineOffsetWithSpriteEffect = 0.2f;

    void SetMoodEffectByIndex(int index) const;
    void SetSize(float sizeX, float sizeY) override;
    void SetLengthSpriteLong(float length) override;
    void OnReuse() override;
    void OnUnused() override;
    DESCRIBED(TileLongOverlayKpop, _effectData, _spriteLineOffsetWithTile, _spriteLineOffsetWithSpriteEffect)

protected:
    void UpdateSpriteSize() override;

private:
    void OnBackgroundChange(const Message& message) const { SetMoodEffectByIndex(message.data.Or(-1)); }
    void SetLinePositionY(float from, float gapAtTop) const;
    MessageSubscriptions messages_;
};

}  // namespace game
