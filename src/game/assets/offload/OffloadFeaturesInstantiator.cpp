#include "game/assets/offload/OffloadFeaturesInstantiator.h"

#include <fmt/format.h>

#include "engine/scene/Template.h"
#include "game/assets/offload/OffloadFeaturesManager.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "platform/addressables/Addressables.h"

namespace game {

void OffloadFeaturesInstantiator::OnFirstFrame() {
    if (_instantiateOnStartup && Singleton::OffloadFeaturesManager().IsIncludedAndEnabled(_featureType)) Instantiate();
}
void OffloadFeaturesInstantiator::OnDestroyed() {
    if (!_persistAcrossScenes) Release();
}

engine::Task<> OffloadFeaturesInstantiator::Instantiate() {
    handle_ = platform::TheAddressables().LoadAssetAsync<engine::Template>(_prefabReference.key);
    co_await handle_.Completion();
    if (!handle_.IsValid()) co_return;
    const auto prefab = handle_.Result<engine::Template>();
    OnPrefabInstantiated(prefab ? &engine::Copy(*prefab, Owner().Parent()) : nullptr);
}

void OffloadFeaturesInstantiator::OnPrefabInstantiated(engine::Entity* instance) {
    if (!instance) {
        LogV2::LogError(fmt::format(
            "<b><color=#DB3333>FAILED</color></b> to instantiate asset reference: {}. Releasing handle...\nReason: {}",
            handle_.DebugName(), handle_.Error()));
        return Release();
    }
    LogV2::Log(fmt::format("Prefab of {} instantiated <b><color=#64AE20>successfully</color></b>.",
                           engine::KeyToText(_featureType)));
    DependencyInjector::InjectInto(*instance, _dependenciesTable);
}

}  // namespace game
