#include "game/player/log/LogActionService.h"

#include "engine/files/Preferences.h"
#include "game/assets/files/GenericSaveLoad.h"

namespace game {
namespace {

constexpr const char* kFile = "ActionService";
constexpr const char* kWasReset = "LOG_MODEL_RESET_FT";

}  // namespace

void LogActionService::Init() {
    GetLogAction();
    isInitialized_ = true;
    if (engine::ThePreferences().Int(kWasReset) == 0) {
        logAction_->Reset();
        engine::ThePreferences().SetInt(kWasReset, 1);
    }
    LogAllActionForTov();
}

LogActionModel& LogActionService::GetLogAction() {
    if (logAction_) return *logAction_;
    const bool isThere = FileUtilities::IsFileExist(kFile);
    logAction_ = GenericSaveLoad::LoadObjectFromFile<LogActionModel>(kFile);
    const bool isNew = !isThere || !logAction_;
    if (!logAction_) logAction_ = std::make_shared<LogActionModel>();
    if (isNew || logAction_->is_need_save) ForceSave();
    return *logAction_;
}

void LogActionService::LogAllActionForTov() {
    if (isInitialized_) GetLogAction().LogDataForTovAnalytic();
}
void LogActionService::Save() {
    if (IsCheckNeedSave()) ForceSave();
}
void LogActionService::ForceSave() {
    GetLogAction().is_need_save = false;
    GenericSaveLoad::SaveObjectToFile(*logAction_, kFile);
}
void LogActionService::ResetLogModel() {
    GetLogAction().Reset();
    ForceSave();
}

void LogActionService::logRubyReceive(int amount, RubyReceiveType type) {
    if (isInitialized_) GetLogAction().LogReceiveRuby(amount, type);
}
void LogActionService::logRubySpent(int amount, RubySpendType type) {
    if (isInitialized_) GetLogAction().LogSpentRuby(amount, type);
}

}  // namespace game
