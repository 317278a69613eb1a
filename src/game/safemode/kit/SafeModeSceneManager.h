#pragma once
#include "engine/time/Task.h"
#include "game/config/features/SafeModeFeatures.h"
#include "game/safemode/kit/SafeModeSceneName.h"

namespace game::safemode {

// Opens the scenes of the small games, each in place of all others. Their catalogue is loaded before the first one.
//
//     SafeModeSceneManager::LoadScene(SafeModeSceneName::SafeMode_Merrowin_Home);
//
// Whatever goes wrong is in the log; the scene that is there then stays. Of those that are asked for while others still
// download, only the last one opens.
class SafeModeSceneManager {
public:
    // Asked when all is downloaded, which may take half a minute: whether the player still waits for the scene.
    using StillWanted = std::function<bool()>;

    static void LoadScene(SafeModeSceneName scene) { LoadSceneAsyncRemote(scene); }
    // The result says whether the scene opened.
    static engine::Task<bool> LoadSceneAsyncRemote(SafeModeSceneName scene, StillWanted isWanted = {});
    static engine::Task<> LoadSceneWithToast(SafeModeSceneName scene, std::string message);  // shown when it is there
    static engine::Task<bool> LoadSafeModeScene(std::string sceneAddress, StillWanted isWanted = {});  // never throws
    static void LoadFirstSceneSafeMode(SafeModeSpamBypassType type);

    static SafeModeSceneName ConvertSpamBypassTypeToScene(SafeModeSpamBypassType type);
    static bool HasOnlyOneFlag(std::int32_t value);

    // Where an asset comes from, for the log.
    static std::string_view SourceOf(std::string_view internalId);
};

}  // namespace game::safemode
