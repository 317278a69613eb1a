#include "game/songs/zrm/KwdConfig.h"

#include "engine/base/PerRun.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/ABConfigLoader.h"
#include "game/config/remote/GameConfigFirebase.h"

namespace game {
namespace {

engine::PerRun<std::optional<KwdConfig>> current;

}  // namespace

const KwdConfig& KwdConfig::GetCurrentConfig() {
    if (!*current) *current = OptionOf<KwdConfig>("AB_KWD");
    if (!*current) *current = OptionOf<KwdConfig>("AB_KWD2");
    if (!*current) *current = *ConfigManager::Instance().GameConfigsFrb().KwdConfig;
    return **current;
}

ABDecadeTutorial ABDecadeTutorial::GetCurrent() {
    if (std::optional<ABDecadeTutorial> option = OptionOf<ABDecadeTutorial>("AB_TUTORIAL_DECADE")) {
        option->enabled = true;
        return *option;
    }
    return *ConfigManager::Instance().GameConfigsFrb().decadeTutorial;
}

}  // namespace game
