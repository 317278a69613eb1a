/*
 * Registers a health model of 50 and a presenter built on that same model, so whoever resolves
 * either one shares one life.
 */
#include "game/safemode/vellotap/play/GameLifetimeScope.h"

#include "game/safemode/vellotap/play/PlayerHealth.h"

namespace game::vellotap {

void GameLifetimeScope::Configure(ContainerBuilder& builder) {
    constexpr int kLife = 50;
    const auto life = std::make_shared<PlayerHealthModel>(kLife);
    builder.RegisterInstance(life);
    builder.RegisterInstance(std::make_shared<PlayerHealthPresenter>(life, _playerHealthView));
}

}  // namespace game::vellotap
