#pragma once
#include "game/kit/bus/MessageBus.h"
#include "game/tiles/long/TileLongDefault.h"

namespace game {

struct MoodChangeEffectData {
    engine::Ref<engine::Sprite> effectSprite, blinkSprite;
    DESCRIBED(MoodChangeEffectData, effectSprite, blinkSprite)
};

// A long tile whose filling goes with the background, and whose line gives way to the filling.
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
