/*
 * Moves a pooled bullet along a straight line at an even speed until it hits a block or arrives.
 * Fly sets the course; OnFrame advances it and asks Meets for a block in the stretch just covered.
 * The bullet goes back to the pool through Hide, called by the block it hits or at the end of its
 * way.
 */
#include "game/safemode/quillarc/play/Bullet.h"

#include <cmath>

#include "engine/space/BoxCollider.h"
#include "engine/space/Space.h"
#include "engine/time/Clock.h"
#include "game/safemode/quillarc/play/Block.h"
#include "game/safemode/quillarc/play/PlayPool.h"

namespace game::quillarc {

void Bullet::Fly(float toY, float seconds) {
    isCollision = false;
    _fromY = Owner().Position().y;
    _toY = toY;
    _seconds = seconds;
    _time = 0;
}

void Bullet::OnFrame() {
    _time += engine::TheClock().delta;
    // Without a duration it arrives in the first frame, which also avoids a division by zero.
    const float part = _seconds > 0 ? std::min(_time / _seconds, 1.0f) : 1;
    const engine::Vec3 before = Owner().Position();
    const float y = _fromY + (_toY - _fromY) * part;
    Owner().SetPosition({before.x, y, before.z});
    if (Block* block = Meets(before.y, y)) block->Hit(*this);
    else if (part >= 1) Hide();
}

// The lowest row comes first, and in it the block whose middle is nearer: the same play must end the same way twice.
Block* Bullet::Meets(float fromY, float toY) const {
    if (isCollision || !area) return nullptr;
    const float x = Owner().Position().x;
    // On the way from 1 to 2 with an area 0.5 high, the box is centred at 1.5 and 1.5 high, so it
    // spans 0.75 to 2.25.
    const engine::Vec2 size = area->Size() + engine::Vec2(0, std::abs(toY - fromY));
    Block* nearest = nullptr;
    const auto rank = [&](const Block& block) {
        return std::pair(block.indexRow, std::abs(block.Owner().Position().x - x));
    };
    for (const engine::Collider* collider : engine::TheSpace().InBox({x, (fromY + toY) / 2}, size)) {
        auto* block = collider->Owner().Get<Block>();
        if (block && (!nearest || rank(*block) < rank(*nearest))) nearest = block;
    }
    return nearest;
}

void Bullet::Hide() { Rest(*this); }

}  // namespace game::quillarc
