#pragma once
#include "game/assets/moodchange/DynamicMoodchangeSoundModel.h"
#include "game/assets/moodchange/DynamicMoodchangeSoundSO.h"
#include "game/kit/singletons/SingletonOf.h"
#include "platform/addressables/LoadHandle.h"

namespace game {

// The sets of mood sounds that are loaded: from the start of a play to its end.
class DynamicMoodchangeDataManager : public SingletonOf<DynamicMoodchangeDataManager> {
public:
    static constexpr const char* kFallback = "_FallbackMoodchangeSound";  // an empty name means this one, too
    static std::string NameForThisPlay();  // the name of the song's set of sounds, or empty

    engine::Task<> PreloadSoundAsync(std::string soundName, bool allowFallback);  // never fails
    DynamicMoodchangeSoundSO* GetDataByName(const std::string& name) const;       // or the fallback; null without both
    void ReleaseAllLoadedSounds();

    std::map<std::string, engine::Ref<DynamicMoodchangeSoundSO>> DynamicMoodchangeSoundSOs;

private:
    engine::Task<> Load(std::string soundName);

    DynamicMoodchangeSoundModel model;
    std::map<std::string, engine::Task<>> loadingSounds;
    std::vector<platform::LoadHandle> handles_;  // keep the sets that PreloadSoundAsync has loaded
};

}  // namespace game
