#pragma once
#include "game/assets/moodchange/DynamicMoodchangeSoundModel.h"
#include "game/assets/moodchange/DynamicMoodchangeSoundSO.h"
#include "game/kit/singletons/SingletonOf.h"

namespace game {

// The sets of mood sounds that are loaded: from the start of a play to its end.
class DynamicMoodchangeDataManager : public SingletonOf<DynamicMoodchangeDataManager> {
public:
    static constexpr const char* kFallback = "_FallbackMoodchangeSound";  // also meant by an empty name
    static std::string NameForThisPlay();                                 // of the song's set; empty without one

    engine::Task<> PreloadSoundAsync(std::string soundName, bool allowFallback);  // never fails
    DynamicMoodchangeSoundSO* GetDataByName(const std::string& name) const;       // or the fallback; null without both
    void ReleaseAllLoadedSounds();

    // Loads the set at this address under this name, unless there is one; false when there is none then, either.
    engine::Task<bool> Load(std::string name, std::string address);

    std::map<std::string, engine::Ref<DynamicMoodchangeSoundSO>> DynamicMoodchangeSoundSOs;

private:
    DynamicMoodchangeSoundModel model;
    std::set<std::string> loadingSounds;
};

}  // namespace game
