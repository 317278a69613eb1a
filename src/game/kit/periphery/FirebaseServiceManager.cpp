#include "game/kit/periphery/FirebaseServiceManager.h"

#include "engine/time/Workers.h"
#include "platform/analytics/AnalyticsKits.h"

namespace game {

engine::Task<> FirebaseServiceManager::Check() {
    const bool isAvailable = co_await platform::AnalyticsKit::CheckDependencies();
    dependencyStatus = isAvailable ? DependencyStatus::Available : DependencyStatus::UnavailableOther;
    if (!isAvailable) engine::LogError("Could not resolve all Firebase dependencies: UnavailableOther");
}

engine::Task<> FirebaseServiceManager::EnsureFirebaseAnalyticsReadyAsync() {
    return engine::TheWorkers().Run([] {});
}

}  // namespace game
