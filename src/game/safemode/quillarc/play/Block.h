#pragma once
#include "engine/scene/Component.h"
#include "game/safemode/quillarc/events/GameEvent.h"

namespace engine {
class BoxCollider;
class Sprite;
class SpriteRenderer;
}  // namespace engine
namespace game::safemode {
class SafeModeEffect;
}

namespace game::quillarc {

class Bullet;
class Diamond;

// A block of the wall. Glass ("blue") takes one to six hits, brick ("red") only stops bullets.
class Block final : public engine::Component {
public:
    engine::Ref<safemode::SafeModeEffect> _breakFx, _brickFx, _diamondFx;  // for broken glass and brick, and diamonds
    engine::Ref<Diamond> diamondPrefab;
    std::vector<engine::Ref<engine::Sprite>> sprites;  // brick, then glass by the hits left
    engine::Ref<engine::SpriteRenderer> _spriteRenderer;
    engine::Ref<engine::BoxCollider> _boxCollider2D;

    int lane = 0, indexRow = 0;
    int Hp() const { return hp; }
    bool IsTarget() const { return _isTarget; }

    void SetUp(int index);  // 0: brick; else glass that bears so many hits
    void UpdateSize(float size);
    void Hit(Bullet& bullet);
    void Break();
    void Appear();
    void Disappear();
    DESCRIBED(Block, _breakFx, _brickFx, _diamondFx, diamondPrefab, sprites, _spriteRenderer, _boxCollider2D, Appear,
              Disappear)

private:
    void OnEnabled() override;
    void Lose();  // one hit point: that wins a diamond, and the last one breaks the block
    void WinDiamond();

    static constexpr int kBrickHp = 999;
    bool _isTarget = false;
    int hp = kBrickHp;
    TypeBlock typeBlock = TypeBlock::Red;
    CollisionEvent collisionEvent;  // one record, used for every hit
};

}  // namespace game::quillarc
