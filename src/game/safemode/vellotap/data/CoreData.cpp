#include "game/safemode/vellotap/data/CoreData.h"

#include "game/safemode/kit/SmallGames.h"
#include "game/safemode/vellotap/data/FileHelper.h"

namespace game::vellotap {
namespace {

// All services stand on one object, and with them the game's sounds.
void EndServices() {
    if (!CoreData::instantiated()) return;
    CoreData& data = CoreData::instanceSafe();
    data.SaveAllData(false);
    engine::Destroy(data.Owner().Root());
}
AT_LOAD(safemode::SmallGames::WhenLeft("vellotap", &EndServices));

}  // namespace

void GlobalData::Load(GlobalData& slot) { slot = FileHelper::LoadDataByBinary<GlobalData>("GlobalData"); }
void GlobalData::Save() const { FileHelper::SaveDataToBinary("GlobalData", *this); }
void PlayerData::Load(PlayerData& slot) { slot = FileHelper::LoadDataByBinary<PlayerData>("PlayerData"); }
void PlayerData::Save() const { FileHelper::SaveDataToBinary("PlayerData", *this); }

void CoreData::OnCreated() {
    FastSingleton::OnCreated();
    if (Ended()) return;  // another CoreData exists, and this one is being destroyed
    // Some records are only written on pause and quit, so they must outlive the scene they were made in.
    if (!Owner().Parent()) GetWorld().MakePersistent(Owner());
    StartStep(Load());
}

engine::Routine CoreData::Load() {
    GlobalData::Load(globalData);
    PlayerData::Load(playerData);
    co_await engine::NextFrame();
    loaded = true;
}

void CoreData::SaveAllData(bool /*isInGame*/) {
    try {
        playerData.Save();
        globalData.Save();
    } catch (const std::exception& error) {
        engine::LogError(std::string("IOException : Disk full when SaveAllData : ") + error.what());
    }
}

void CoreData::DeleteAllData() {
    globalData = {};
    playerData = {};
    SaveAllData(true);
}

void CoreData::DeleteAllDataStatic() {
    try {
        PlayerData().Save();
        GlobalData().Save();
        engine::Log("All data has been deleted successfully.");
    } catch (const std::exception& error) { engine::LogError(std::string("Error deleting all data: ") + error.what()); }
}

}  // namespace game::vellotap
