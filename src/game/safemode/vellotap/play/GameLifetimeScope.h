#pragma once
#include "game/kit/scopes/LifetimeScope.h"
#include "game/safemode/vellotap/play/PlayerHealthView.h"

namespace game::vellotap {

// A long life for scenes that try out the hearts by themselves. A play has one of its own, of three.
// Unused in the game.
class GameLifetimeScope final : public LifetimeScope {
public:
    engine::Ref<PlayerHealthView> _playerHealthView;
    DESCRIBED(GameLifetimeScope, _playerHealthView)

private:
    void Configure(ContainerBuilder& builder) override;
};

}  // namespace game::vellotap
