#include "game/player/log/LogActionService.h"

#include "engine/files/Preferences.h"
#include "game/assets/files/GenericSaveLoad.h"
#include "game/config/app/GameConst.h"

namespace game {
namespace {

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
    logAction_ = GenericSaveLoad::LoadSavedObject<LogActionModel>(GameConst::USER_LOG_ACTION);
    const bool isNew = !logAction_;
    if (isNew) logAction_ = std::make_shared<LogActionModel>();
    if (isNew || logAction_->is_need_save) ForceSave();
    return *logAction_;
}

void LogActionService::LogAllActionForTov() {
    if (!isInitialized_) return;
    const bool hadCounted = GetLogAction().is_need_sync;
    logAction_->LogDataForTovAnalytic();
    if (hadCounted) ForceSave();  // or the next start would tell the same sums again
}
void LogActionService::Save() {
    if (logAction_ && logAction_->is_need_save) ForceSave();
}
void LogActionService::ForceSave() {
    GetLogAction().is_need_save = false;
    GenericSaveLoad::SaveObjectToFile(*logAction_, GameConst::USER_LOG_ACTION);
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
