#pragma once

namespace game::tabbyfray {

// What the heroes of all chapters have in common.
struct IHero {
    virtual ~IHero() = default;
    virtual void PlayerInvulnerable(bool isInvulnerable) = 0;  // until it is switched off
    virtual void EndHurt() = 0;
};

}  // namespace game::tabbyfray
