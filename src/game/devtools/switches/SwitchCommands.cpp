// What a play script may switch for the rest of its run. JSON is written with ' for ".
//
//     do feature NewProgressBar "{'enabled': true, 'config': {'variant': 'Old'}}"    as in config/FeatureConfig.json
//     do feature all "{'preferDefault': false}"                                      every one
//     do config "{'activeBestScore': true}"                                          as in config/firebaseconfig.json
//     do build "{'ForceRemoteConfig': true}"                                         as in config/GameInfo.json
//     do abtest AB_FEVER_MODE5 0 "2|off"                                             the player's option, and its data
#include <fmt/format.h>

#include "engine/base/json/Json.h"
#include "engine/base/text/Text.h"
#include "engine/host/ScriptCommands.h"
#include "game/config/ConfigManager.h"
#include "game/config/DeveloperSwitches.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/app/GameConfigManager.h"
#include "game/config/app/GameInfo.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/Singleton.h"

namespace game {
namespace {

using Words = std::span<const std::string>;

void Expect(bool isSo, const char* what) {
    if (!isSo) throw std::runtime_error(what);
}

template <class Record>
void Fill(Record& record, std::string json) {
    std::ranges::replace(json, '\'', '"');
    const engine::Problems problems = engine::ReadJson(record, json, {.extendLists = false});
    if (!problems.empty()) throw std::runtime_error(engine::ToText(problems));
}

void SwitchFeature(Words words) {
    Expect(words.size() == 2, "a feature and its JSON are wanted");
    FeatureConfig& features = Singleton::GameConfigManager().FeatureConfig();
    bool isThere = false;
    for (const auto& [name, feature] : features.All()) {
        if (words[0] != name && words[0] != "all") continue;
        Fill(features, fmt::format("{{'{}': {}}}", name, words[1]));
        isThere = true;
    }
    Expect(isThere, "there is no such feature");
}

void SwitchConfig(Words words) {
    Expect(words.size() == 1, "JSON is wanted");
    Fill(ConfigManager::Instance().GameConfigsFrb(), words[0]);
    developer::Switch(developer::kManualConfig, true);  // or the start would fetch another in its place
}

void SwitchBuild(Words words) {
    Expect(words.size() == 1, "JSON is wanted");
    Fill(Singleton::GameConfigManager().GameInfo(), words[0]);
}

void JoinAbTest(Words words) {
    Expect(words.size() == 2 || words.size() == 3, "a test, an option and perhaps its data are wanted");
    AbTestModel test;
    test.abName = words[0];
    test.focusOp = engine::NumberIn(words[1]);
    if (words.size() == 3 && test.focusOp >= 0)
        test.listData.resize(static_cast<std::size_t>(test.focusOp) + 1, engine::Replace(words[2], "'", "\""));
    auto& tests = AbtestController::Instance().listAllAbtestModel;
    std::erase_if(tests, [&](const AbTestModel& other) { return other.abName == test.abName; });
    tests.push_back(std::move(test));
}

AT_LOAD(engine::AddScriptCommand("feature", &SwitchFeature) && engine::AddScriptCommand("build", &SwitchBuild) &&
        engine::AddScriptCommand("config", &SwitchConfig) && engine::AddScriptCommand("abtest", &JoinAbTest));

}  // namespace
}  // namespace game
