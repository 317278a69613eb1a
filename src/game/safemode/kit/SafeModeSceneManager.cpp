#include "game/safemode/kit/SafeModeSceneManager.h"

#include <bit>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/host/Memory.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Clock.h"
#include "game/assets/addressables/AddressablesLoader.h"
#include "game/kit/Singleton.h"
#include "game/safemode/kit/SmallGames.h"
#include "game/ui/widgets/Toast.h"

namespace game::safemode {
namespace {

constexpr std::string_view kSceneFolder = "scenes/";
constexpr std::string_view kDownloadedFolder = "bundles/";
engine::PerRun<std::string> openGame;  // the folder of the game that is open
engine::PerRun<int> askedScenes;       // how many scenes were asked for in this run

// What the server offers beside the scenes that came with the game. It is asked again until it has answered.
struct Offer {
    engine::Task<> catalog;
    double patientUntil = 0;
};
engine::PerRun<Offer> offer;

struct Opening {
    SafeModeSceneName scene = SafeModeSceneName::EmptyScene;
    std::shared_ptr<SafeModeSceneManager::StillWanted> isWanted;  // that of the last call for this scene
    engine::Task<bool> done;
};
engine::PerRun<Opening> lastOpening;

std::string InternalIdOf(const platform::ResourceLocation& location) {
    return location.bundle && !location.path.starts_with(kDownloadedFolder) ? location.bundle->url : location.path;
}

void LogSources(const std::string& address, const std::vector<platform::ResourceLocation>& locations) {
    if (locations.empty()) return engine::LogWarning("[SafeMode] Cannot resolve scene location: " + address);
    for (const platform::ResourceLocation& location : locations) {
        const std::string id = InternalIdOf(location);
        engine::Log("[SafeMode][Scene Source] Address=" + address +
                    " | Source=" + std::string(SafeModeSceneManager::SourceOf(id)) + " | InternalId=" + id);
    }
}

// The catalogue leads to a file below scenes/, which the engine knows by the rest of its path.
std::string SceneAt(const std::string& address, const std::vector<platform::ResourceLocation>& locations) {
    std::string path = locations.empty() ? address : locations.front().path;
    if (path.starts_with(kSceneFolder)) path.erase(0, kSceneFolder.size());
    return path;
}

bool IsBuiltIn(SafeModeSceneName scene) {
    platform::TheAddressables().LoadBuiltInCatalog();
    return !platform::TheAddressables().Locate(engine::KeyToText(scene)).empty();
}

engine::Task<bool> LoadWithCatalog(SafeModeSceneName scene, std::shared_ptr<SafeModeSceneManager::StillWanted> last) {
    constexpr double kPatience = 4;  // seconds for a server that may have a newer scene than the game
    AddressablesLoader& loader = Singleton::AddressablesLoader();
    loader.Initialize();  // a scene may be opened before the game has started
    const auto now = [] { return engine::TheClock().unscaledTime; };
    if (!offer->catalog) offer->patientUntil = now() + kPatience;
    if (!offer->catalog || offer->catalog.Done()) {
        offer->catalog = loader.EnsureFeatureCatalogLoadedAsync("SafeMode", "catalog_safe_mode");
    }
    while (!offer->catalog.Done() && (now() < offer->patientUntil || !IsBuiltIn(scene))) co_await engine::NextFrame();
    const auto isWanted = [last] { return !*last || (*last)(); };
    co_return co_await SafeModeSceneManager::LoadSafeModeScene(engine::KeyToText(scene), isWanted);
}

}  // namespace

std::string_view SafeModeSceneManager::SourceOf(std::string_view internalId) {
    if (internalId.starts_with("http")) return "REMOTE (CDN)";
    return internalId.find(kDownloadedFolder) != std::string_view::npos ? "LOCAL CACHE" : "BUILT-IN";
}

// A double tap opens a scene once.
engine::Task<bool> SafeModeSceneManager::LoadSceneAsyncRemote(SafeModeSceneName scene, StillWanted isWanted) {
    Opening& last = *lastOpening;
    if (last.done && !last.done.Done() && last.scene == scene) {
        *last.isWanted = std::move(isWanted);
    } else {
        last.scene = scene;
        last.isWanted = std::make_shared<StillWanted>(std::move(isWanted));
        last.done = LoadWithCatalog(scene, last.isWanted);
    }
    return last.done;
}

engine::Task<> SafeModeSceneManager::LoadSceneWithToast(SafeModeSceneName scene, std::string message) {
    co_await LoadSceneAsyncRemote(scene);
    co_await engine::NextFrame();  // by then the new scene's toasts exist
    ShowToast(std::move(message));
}

engine::Task<bool> SafeModeSceneManager::LoadSafeModeScene(std::string sceneAddress, StillWanted isWanted) {
    try {
        const int place = ++*askedScenes;
        engine::Log("[SafeModeSceneManager] 1. LoadSafeModeScene start: " + sceneAddress);
        platform::TheAddressables().LoadBuiltInCatalog();
        engine::Log("[SafeModeSceneManager] 2. Initialization complete");
        const auto locations = platform::TheAddressables().Locate(sceneAddress);
        engine::Log("[SafeModeSceneManager] 3. LoadResourceLocationsAsync complete");
        LogSources(sceneAddress, locations);
        if (!locations.empty() && locations.front().bundle) {
            co_await platform::TheAddressables().DownloadDependencies(sceneAddress);
        }
        const bool isLatest = place == *askedScenes;  // or else the player has gone elsewhere meanwhile
        if (!isLatest || (isWanted && !isWanted())) co_return false;
        const std::string scene = SceneAt(sceneAddress, locations), game = scene.substr(0, scene.find('/'));
        engine::TheScenes().Expect(scene);
        const auto load = engine::TheScenes().LoadLater(scene);
        if (co_await load->Root()) {
            engine::Log("[SafeMode] Safe Mode Scene loaded successfully");
            co_await engine::NextFrame();
            if (const std::string before = std::exchange(*openGame, game); before != game) SmallGames::Leave(before);
            co_await engine::NextFrame();
            engine::GiveFreedMemoryBack();  // of the previous scene
            co_return true;
        }
        engine::LogError("[SafeMode] Failed to load Safe Mode Scene: " + sceneAddress);
    } catch (const engine::Cancelled&) { throw; } catch (const std::exception& error) {
        engine::LogError(std::string("[SafeMode] Exception when loading Safe Mode Scene: ") + error.what());
    }
    co_return false;
}

void SafeModeSceneManager::LoadFirstSceneSafeMode(SafeModeSpamBypassType type) {
    LoadSceneAsyncRemote(ConvertSpamBypassTypeToScene(type));
}

SafeModeSceneName SafeModeSceneManager::ConvertSpamBypassTypeToScene(SafeModeSpamBypassType type) {
    using enum SafeModeSceneName;
    switch (type) {
        case SafeModeSpamBypassType::Vellotap: return SafeMode_Vellotap_Intro;
        case SafeModeSpamBypassType::Quillarc: return SafeMode_Quillarc_Home;
        case SafeModeSpamBypassType::Sableclash: return SafeMode_Sableclash_Home;
        case SafeModeSpamBypassType::Merrowin: return SafeMode_Merrowin_Home;
        case SafeModeSpamBypassType::Nibbitt: return Brawnlark_Home;
        case SafeModeSpamBypassType::Tamborel: return SafeMode_Tamborel_Gameplay;
        case SafeModeSpamBypassType::Tabbyfray: return SafeMode_Tabbyfray_Home;
        default: return EmptyScene;
    }
}

bool SafeModeSceneManager::HasOnlyOneFlag(std::int32_t value) {
    return std::has_single_bit(static_cast<std::uint32_t>(value));
}

}  // namespace game::safemode
