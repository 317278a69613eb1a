/*
 * Keeps the hit points of one block and turns bullet hits into events, diamonds and effects. A
 * bullet calls Hit, which publishes the collision and then takes the points off one by one through
 * Lose. When they run out, the block doesn't remove itself: it publishes a break, and BlockManager
 * answers by calling Break on the whole row. Blocks come from a pool, so OnEnabled and SetUp have
 * to restore what the last use left behind.
 */
#include "game/safemode/quillarc/play/Block.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/TweenValue.h"
#include "engine/space/BoxCollider.h"
#include "game/safemode/kit/play/SafeModeEffect.h"
#include "game/safemode/quillarc/events/EventManager.h"
#include "game/safemode/quillarc/feedback/Diamond.h"
#include "game/safemode/quillarc/flow/GlobalService.h"
#include "game/safemode/quillarc/play/Bullet.h"
#include "game/safemode/quillarc/play/GameController.h"
#include "game/safemode/quillarc/play/PlayPool.h"

namespace game::quillarc {

void Block::OnEnabled() {
    // Flat until Appear scales it up to 1.
    Owner().SetLocalScale({1, 0, 0});
    if (_boxCollider2D) _boxCollider2D->SetEnabled(true);
}

void Block::SetUp(int index) {
    _isTarget = index > 0;
    hp = _isTarget ? index : kBrickHp;
    typeBlock = _isTarget ? TypeBlock::Blue : TypeBlock::Red;
    if (_spriteRenderer) _spriteRenderer->sprite = sprites.at(static_cast<std::size_t>(index));
}

void Block::UpdateSize(float size) {
    constexpr float kTouched = 0.8f;
    if (_spriteRenderer) {
        _spriteRenderer->mode = engine::SpriteMode::Sliced;
        _spriteRenderer->size = engine::Vec2(size);
    }
    // The collider has 0.8 of the drawn size, which leaves a gap between neighbours.
    if (_boxCollider2D) _boxCollider2D->SetSize(engine::Vec2(size * kTouched));
}

// A hit on glass counts as Perfect, so that the score label grows with it.
void Block::Hit(Bullet& bullet) {
    // A bullet hits one block at most; the flag stays set until its next Fly.
    if (std::exchange(bullet.isCollision, true)) return;
    collisionEvent = {lane, indexRow, _isTarget ? TypeTap::Perfect : TypeTap::Miss, typeBlock};
    EventManager::PublishBlockOnCollision(collisionEvent);
    // Its last hit may make it a block of the new row at once, which takes no more.
    for (int damage = std::min(bullet.damage, hp); damage > 0; --damage) Lose();
    bullet.Hide();
}
void Block::Lose() {
    --hp;
    // Glass of 3 that takes a damage of 2 wins two diamonds; a damage of 5 is cut to 3, which wins
    // two and then breaks the row.
    if (_isTarget && hp >= 1) WinDiamond();
    if (hp <= 0) EventManager::PublishBlockBreak(collisionEvent);
}

void Block::WinDiamond() {
    if (_spriteRenderer) _spriteRenderer->sprite = sprites.at(static_cast<std::size_t>(hp));
    Spawn(_diamondFx, Owner().Position());
    if (Diamond* diamond = Spawn(diamondPrefab, Owner().Position())) diamond->Fly();
    GlobalService::UpdateDiamond();
}

void Block::Break() {
    Spawn(_isTarget ? _breakFx : _brickFx, Owner().Position());
    Rest(*this);
}

void Block::Appear() { engine::ScaleTo(Owner(), engine::Vec3(1), GameController::TIME_ANIMATION); }
void Block::Disappear() {
    if (_boxCollider2D) _boxCollider2D->SetEnabled(false);
    Owner().SetActive(false);
}

}  // namespace game::quillarc
