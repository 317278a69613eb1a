#pragma once
#include "game/kit/singletons/SceneSingleton.h"

namespace game {

enum class DependencyStatus : int {
    Available = 0,
    UnavailableDisabled = 1,
    UnavailableInvalid = 2,
    UnavilableMissing = 3,
    UnavailablePermission = 4,
    UnavailableUpdaterequired = 5,
    UnavailableUpdating = 6,
    UnavailableOther = 7,
};

// Asks whether the phone has what the analytics service needs, and remembers the answer. Unused in the game.
class FirebaseServiceManager : public MonoSingleton<FirebaseServiceManager> {
public:
    DependencyStatus dependencyStatus = DependencyStatus::UnavailableOther;

    void Init() { Check(); }
    static engine::Task<> EnsureFirebaseAnalyticsReadyAsync();  // only waits for a worker to have had its turn
    DESCRIBED(FirebaseServiceManager, Init)

private:
    engine::Task<> Check();
};

}  // namespace game
