#pragma once
#include "game/safemode/vellotap/data/GlobalData.h"
#include "game/safemode/vellotap/data/PlayerData.h"
#include "game/safemode/vellotap/kit/FastSingleton.h"

namespace game::vellotap {

// Holds both saved records: read when it is created, written when something is reached, and on pause and quit.
class CoreData final : public FastSingleton<CoreData> {
public:
    GlobalData globalData;
    PlayerData playerData;
    bool loaded = false;  // true from the second frame on

    void SaveAllData(bool isInGame);  // called after each step of progress, so that a kill loses nothing
    void DeleteAllData();
    static void DeleteAllDataStatic();
    DESCRIBED(CoreData)

private:
    void OnCreated() override;
    void OnAppPaused() override { SaveAllData(true); }
    void OnAppQuit() override { SaveAllData(false); }
    engine::Routine Load();
};

// What the player has reached.
inline PlayerData& ThePlayer() { return CoreData::instanceSafe().playerData; }

}  // namespace game::vellotap
