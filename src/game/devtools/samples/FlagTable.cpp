// Shows what a start makes of remote configuration: all feature flags before and after the fetch, and the scopes that
// are built. See the scene samples/Flags. A fetch that fails is tried once more.
#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/time/Task.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/remote/FireBaseConfigManager.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/composition/ScenesRootLifetimeScope.h"
#include "game/kit/flags/FeatureRemoteConfig.h"
#include "game/kit/flags/RemoteConfigManager.h"

namespace game::samples {

class FlagTable : public engine::Component {
public:
    DESCRIBED(FlagTable)

private:
    void OnFirstFrame() override { Show(); }
    engine::Task<> Show() {
        MessageBus::Instance().Initialize();
        Print("before the fetch");
        FireBaseConfigManager::Instance().InitializeFirebase();
        co_await engine::Until([] { return FeatureRemoteConfig::IsCompleted(); });
        Print("after the fetch");
        if (!RemoteConfigManager::Instance().HasCached()) {
            RemoteConfigManager::Instance().FetchConfig();
            co_await engine::Until([] { return !RemoteConfigManager::Instance().IsFetching; });
            Print("after another try");
        }
        co_await engine::Until([] {
            auto* scenes = ISceneRootScopeAdapter::Current();
            return scenes && dynamic_cast<GameRootLifetimeScope*>(&scenes->GetRoot());
        });
        engine::Log("the game scope is there");
    }
    static void Print(const char* when) {
        const auto all = Singleton::FeatureConfig().All();
        const auto on = std::ranges::count_if(all, [](const auto& one) { return one.second->IsEnabled(); });
        std::string table = fmt::format("{} of {} features are on {}", on, all.size(), when);
        for (const auto& [name, feature] : all) {
            table += fmt::format("\n  {} {:<28} {}", feature->IsEnabled() ? "on " : " - ", name, feature->Key());
        }
        engine::Log(table);
    }
};

}  // namespace game::samples
