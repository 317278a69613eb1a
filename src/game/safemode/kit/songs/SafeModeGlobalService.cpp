#include "game/safemode/kit/songs/SafeModeGlobalService.h"

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "game/assets/addressables/AddressablesLoader.h"
#include "game/kit/Singleton.h"
#include "game/safemode/kit/SafeModeSceneManager.h"

namespace game::safemode {
namespace {

struct Current {
    SafeModeSongName songName = SafeModeSongName::CsikosPost;
    engine::Ref<SafeModeSongData> songData;
    std::optional<platform::LoadHandle> handle;  // keeps the song while it is the current one
    std::optional<SafeModeMidiData> midiData;
    std::optional<SafeModeUserData> userData;
};
engine::PerRun<Current> current;

void LogSources(const std::string& key) {
    const auto locations = platform::TheAddressables().Locate(key);
    if (locations.empty()) engine::LogWarning("[SafeMode] Cannot resolve song data location: " + key);
    for (const platform::ResourceLocation& location : locations) {
        engine::Log("[SafeMode][Song Data Source] Address=" + key + " | Source=" +
                    std::string(SafeModeSceneManager::SourceOf(location.path)) + " | InternalId=" + location.path);
    }
}

}  // namespace

SafeModeSongName& SafeModeGlobalService::CurrentSongName() { return current->songName; }
engine::Ref<SafeModeSongData> SafeModeGlobalService::CurrentSongData() { return current->songData; }
void SafeModeGlobalService::SetCurrentSongData(engine::Ref<SafeModeSongData> data) { current->songData = data; }
std::optional<SafeModeMidiData>& SafeModeGlobalService::CurrentMidiData() { return current->midiData; }
std::optional<SafeModeUserData>& SafeModeGlobalService::CurrentUserData() { return current->userData; }

void SafeModeGlobalService::Forget() {
    current->songData = nullptr;
    current->midiData.reset();
    if (const auto held = std::exchange(current->handle, {})) held->Release();
}

engine::Task<bool> SafeModeGlobalService::LoadSafeModeSongData(SafeModeSongName songName) {
    AddressablesLoader& loader = Singleton::AddressablesLoader();
    loader.Initialize();  // a play may be opened before the game has started
    co_await loader.AsyncWaitForInitialization();
    const std::string key = engine::KeyToText(songName);
    try {
        LogSources(key);
        const platform::LoadHandle load = platform::TheAddressables().LoadAssetAsync<SafeModeSongData>(key);
        co_await load.Completion();
        if (const engine::Ref<SafeModeSongData> song = load.Result<SafeModeSongData>()) {
            SetCurrentSongData(song);
            if (const auto before = std::exchange(current->handle, load)) before->Release();
            engine::Log("[SafeMode] Safe Mode Song Data loaded successfully");
            co_return true;
        }
        engine::LogError("[SafeMode] Failed to load Safe Mode Song Data: " + key);
        load.Release();
    } catch (const engine::Cancelled&) { throw; } catch (const std::exception& error) {
        engine::LogError(std::string("[SafeMode] Exception when loading Safe Mode Song Data: ") + error.what());
    }
    co_return false;
}

}  // namespace game::safemode
