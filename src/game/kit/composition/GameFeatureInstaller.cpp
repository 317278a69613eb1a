/*
 * Puts a feature's Install behind its CanInstall and turns a standard exception into a log line
 * and false, so the caller can go on.
 */
#include "game/kit/composition/GameFeatureInstaller.h"

#include <fmt/format.h>

#include "engine/base/Log.h"

namespace game {

bool GameFeatureInstaller::TryInstall(ContainerBuilder& builder) {
    if (!CanInstall()) return false;
    try {
        Install(builder);
        return true;
    } catch (const std::exception& e) {
        // typeid of *this gives the derived class, so the log names the feature.
        engine::LogError(fmt::format("[{}] Failed to install dependencies: {}",
                                     TypeId(engine::FindType(typeid(*this))->fullName).SimpleName(), e.what()));
        return false;
    }
}

}  // namespace game
