// Loading assets and holding them. Catalogues are in AddressablesCatalogs.cpp.
#include "game/assets/addressables/AddressablesLoader.h"

#include <fmt/format.h>

#include "engine/scene/Template.h"
#include "game/assets/labels/AddressableAssetsDatabase.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/utilities/Contains.h"
#include "game/ui/helpers/Helpers.h"
#include "game/ui/views/SVView.h"

namespace game {
namespace {

using platform::LoadHandle;

// A view that was opened in a play may still be there after it.
bool IsBlacklistedObject(const LoadHandle& handle) {
    const auto loaded = handle.Result<engine::Template>();
    return !handle.IsList() && loaded && loaded->Root().Get<SVView>();
}

void ReleaseHandleSet(std::vector<LoadHandle>& set) {
    for (const LoadHandle& handle : std::exchange(set, {})) handle.Release();
}

}  // namespace

void AddressablesLoader::OnEnabled() {
    Listen(MessageBusType::OnSceneLoaded, {this, &AddressablesLoader::OnSceneLoaded});
}
void AddressablesLoader::OnDestroyed() {
    AddressableAssetsDatabase::Dispose();
    ReleaseAllHandles();
}

// ---------------------------------------------------------------- loading
std::string AddressablesLoader::TextOf(const Key& key) const {
    if (const auto* address = std::get_if<std::string>(&key)) return *address;
    const auto label = _labelsDictionary.find(std::get<AddressablesLabel>(key));
    return label == _labelsDictionary.end() ? "" : label->second;
}

engine::Task<> AddressablesLoader::Load(platform::AssetQuery query, Callbacks callbacks, engine::CancelToken) {
    if (std::ranges::all_of(query.keys, &std::string::empty)) co_return Helpers::Callback(callbacks.onFailed);
    const LoadHandle handle = platform::TheAddressables().Load(std::move(query));
    const engine::CancelSource timeOut;
    const engine::Task<> outcome = Follow(handle, callbacks, timeOut.Token());
    try {
        for (double elapsed = 0; !outcome.Done() && elapsed < _assetLoadTimeout;) {
            elapsed += engine::TheClock().delta;
            Helpers::CallbackWithValue(callbacks.onProgress, handle.PercentComplete());
            co_await engine::EndOfFrame();
        }
    } catch (const std::exception&) { co_return; }
    if (outcome.Done()) co_return;
    timeOut.Cancel();  // others may keep the load going, but this request has had its answer
    handle.Release();
    Helpers::Callback(callbacks.onFailed);
}

engine::Task<> AddressablesLoader::Follow(LoadHandle handle, Callbacks callbacks, engine::CancelToken) {
    for (std::size_t told = 0;;) {
        while (told < handle.Assets().size()) {
            Helpers::CallbackWithValue(callbacks.onEach, handle.Assets()[told++].asset.Get());
        }
        if (handle.IsDone()) co_return OnAssetLoaded(handle, callbacks);
        co_await engine::NextFrame();
    }
}

void AddressablesLoader::OnAssetLoaded(const LoadHandle& handle, const Callbacks& callbacks) {
    if (!handle.Succeeded()) {
        handle.Release();
        return Helpers::Callback(callbacks.onFailed);
    }
    const bool isForPlay = _currentScene == Scenes::GamePlay && !IsBlacklistedObject(handle);
    Handles& set = isForPlay ? _gameplayOnlyHandles : _inUsedHandles;
    if (Contains(set, handle)) handle.Release();
    else set.push_back(handle);
    callbacks.onComplete(handle);
}

// ---------------------------------------------------------------- letting go
void AddressablesLoader::ReleaseSingles(engine::FunctionRef<bool(const platform::Addressed<engine::Object>&)> isMeant) {
    for (Handles* set : {&_gameplayOnlyHandles, &_inUsedHandles}) {
        std::erase_if(*set, [&](const LoadHandle& handle) {
            if (handle.IsList() || !isMeant(handle.Assets().front())) return false;
            handle.Release();
            return true;
        });
    }
}
void AddressablesLoader::Release(const engine::Object& loadedObject) {
    ReleaseSingles([&](const auto& held) { return held.asset == &loadedObject; });
}
void AddressablesLoader::Release(std::string_view objectName) {
    ReleaseSingles([&](const auto& held) { return held.address == objectName; });
}
void AddressablesLoader::ReleaseAllHandles() {
    ReleaseHandleSet(_gameplayOnlyHandles);
    ReleaseHandleSet(_inUsedHandles);
}

void AddressablesLoader::OnSceneLoaded(const Message& message) {
    const Scenes scene = message.data.Or(_currentScene);
    if (std::exchange(_currentScene, scene) != Scenes::GamePlay || scene == Scenes::GamePlay) return;
    LogV2::Log(fmt::format("Switching from Gameplay scene to {}. Releasing gameplay-only addressables handles.",
                           engine::KeyToText(scene)));
    ReleaseHandleSet(_gameplayOnlyHandles);
}

// ---------------------------------------------------------------- bundles
engine::Task<> AddressablesLoader::PreDownloadDependencies(std::string key, Callback<> onComplete,
                                                           Callback<> onFailed) {
    const bool isThere = co_await platform::TheAddressables().DownloadDependencies(key);
    Helpers::Callback(isThere ? onComplete : onFailed);
}

void AddressablesLoader::CheckResourcesAvailability(const std::string& key,
                                                    Callback<const std::vector<platform::ResourceLocation>&> onComplete,
                                                    Callback<> onFailed) {
    const auto locations = platform::TheAddressables().Locate(key);
    if (locations.empty()) Helpers::Callback(onFailed);
    else Helpers::CallbackWithValue(onComplete, locations);
}

engine::Task<> AddressablesLoader::CleanUnusedBundleCaches() {
    co_await engine::NextFrame();
    platform::TheAddressables().CleanBundleCache();
}

}  // namespace game
