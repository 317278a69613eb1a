#include "game/songs/zrm/KwdConfig.h"

#include "engine/base/PerRun.h"
#include "engine/base/json/Json.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/remote/GameConfigFirebase.h"

namespace game {
namespace {

engine::PerRun<std::optional<KwdConfig>> current;

// What a test says of its option; nothing for a player who is not in it.
template <class T>
std::optional<T> FromTest(std::string_view name) {
    const AbtestController& tests = AbtestController::Instance();
    if (tests.GetOptionAb(name) < 0) return {};
    T option;
    engine::ReadJson(option, tests.GetDataOptionAb(name));
    return option;
}

}  // namespace

const KwdConfig& KwdConfig::GetCurrentConfig() {
    if (!*current) *current = FromTest<KwdConfig>("AB_KWD");
    if (!*current) *current = FromTest<KwdConfig>("AB_KWD2");
    if (!*current) *current = ReadSection<KwdConfig>(ConfigManager::Instance().GameConfigsFrb().KwdConfig);
    return **current;
}

ABDecadeTutorial ABDecadeTutorial::GetCurrent() {
    if (std::optional<ABDecadeTutorial> option = FromTest<ABDecadeTutorial>("AB_TUTORIAL_DECADE")) {
        option->enabled = true;
        return *option;
    }
    return ReadSection<ABDecadeTutorial>(ConfigManager::Instance().GameConfigsFrb().decadeTutorial);
}

}  // namespace game
