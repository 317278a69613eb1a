#include "game/kit/Singleton.h"

#include "engine/scene/Assets.h"
#include "engine/scene/StartUp.h"
#include "engine/scene/Template.h"
#include "game/assets/addressables/AddressablesLoader.h"
#include "game/assets/offload/OffloadFeaturesManager.h"
#include "game/config/app/GameConfigManager.h"
#include "game/config/app/GameInfo.h"
#include "game/config/features/FeatureConfig.h"

namespace game {
namespace {

constexpr const char* kTemplate = "config/Singleton";

engine::PerRun<engine::Ref<Singleton>> live;
engine::PerRun<engine::Ref<GameConfigManager>> manager;

void Instantiate() {
    if (*live) return;
    const auto source = engine::TheAssets().Load<engine::Template>(kTemplate);
    if (source) engine::TheWorld().MakePersistent(engine::Copy(*source));
}
AT_LOAD(engine::AtStart(engine::StartPhase::AfterFirstScene, &Instantiate));

}  // namespace

GameConfigManager& Singleton::GameConfigManager() {
    if (!*manager) *manager = engine::TheAssets().Load<game::GameConfigManager>("config/GameConfigManager");
    return **manager;
}
GameInfo& Singleton::GameInfo() { return GameConfigManager().GameInfo(); }
const FeatureConfig& Singleton::FeatureConfig() { return GameConfigManager().FeatureConfig(); }

template <class T>
T& Singleton::NeedService() {
    Instantiate();
    return *engine::Ref<T>(Service<T>());
}
AddressablesLoader& Singleton::AddressablesLoader() { return NeedService<game::AddressablesLoader>(); }
OffloadFeaturesManager& Singleton::OffloadFeaturesManager() { return NeedService<game::OffloadFeaturesManager>(); }

Singleton* Singleton::Live() { return live->Get(); }

void Singleton::OnCreated() {
    if (*live && live->Get() != this) {
        engine::Destroy(*this);
        return;
    }
    *live = this;
}

}  // namespace game
