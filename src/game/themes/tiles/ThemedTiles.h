#pragma once
// Variations of the short and the long tile that themes may use.
#include "game/kit/bus/MessageBus.h"
#include "game/kit/container/Injected.h"
#include "game/tiles/long/TileLongDefault.h"
#include "game/tiles/short/TileShort.h"
#include "game/tiles/themed/TileLongCustom.h"

namespace game {

class ISnapPosition;

// Bears an icon that dims when it is hit.
class TileShortCapybara : public TileShort {
public:
    engine::Ref<engine::SpriteRenderer> _capyBaraIconDecor;
    void Setup(const NotePtr& note, const Place& place) override;
    void DoHitEffect(Vec3 worldPosition) override;
    DESCRIBED(TileShortCapybara, _capyBaraIconDecor)
};

// Vanishes in an effect of its own.
class TileShortBoy : public TileShort {
public:
    ObjectEffectTile TapVFX;
    void Setup(const NotePtr& note, const Place& place) override;
    void DoHitEffect(Vec3 worldPosition) override;
    DESCRIBED(TileShortBoy, TapVFX)

protected:
    void OnDestroyed() override;
};

// Likewise, with a dotted line.
class TileShortCircular : public TileShortBoy {
public:
    engine::Ref<engine::Entity> dotLine;
    void Setup(const NotePtr& note, const Place& place) override;
    void DoHitEffect(Vec3 worldPosition) override;
    DESCRIBED(TileShortCircular, dotLine)
};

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

// Dotted along its length.
class TileLongAnime : public TileLongDefault {
public:
    engine::Ref<engine::Entity> _noteLongDot;
    void SetLengthSpriteLong(float length) override;
    DESCRIBED(TileLongAnime, _noteLongDot)

private:
    engine::Entity& GetPoolDot(std::size_t index);
    std::vector<engine::Ref<engine::Entity>> _noteLongDotList;
};

// A piece of decor rides on its filling. After a good hit both stay on the perfect line, wherever the finger is.
class TileLongDecor : public TileLongDefault, public Injected<TileLongDecor> {
public:
    engine::Ref<engine::SpriteRenderer> _decor;
    float _offetDecor = 0;    // above the filling's end
    float _posDecorInit = 0;  // its height while the tile is not held

    void Construct(ISnapPosition* snapPosition) { _snapPosition = snapPosition; }
    void SetSize(float sizeX, float sizeY) override;
    void SetLengthSpriteLong(float length) override;
    void DoHitEffect(Vec3 worldPosition) override;
    void OnHitCompleted() override;
    DESCRIBED(TileLongDecor, _decor, _offetDecor, _posDecorInit)

protected:
    void FollowFinger(Vec3 place) override;
    void EndHitEffect() override;

private:
    ISnapPosition* _snapPosition = nullptr;
};

}  // namespace game
