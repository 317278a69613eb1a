#pragma once
#include "engine/draw/SpriteRenderer.h"
#include "game/kit/container/Injected.h"
#include "game/tiles/long/TileLongDefault.h"
#include "game/ui/TovHelpers.h"

namespace game {

class ISnapPosition;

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
