/*
 * Builds the list of tests that apply to this player and answers lookups by name from it.
 * RunAbSystem first drops unknown tests from the configuration, then either draws a running test
 * for a new device or restores the stored one, and last adds the focus tests. The drawn test is
 * kept in the preferences as JSON together with its option, so later starts do not draw again.
 * Lookups read only the finished list, so before RunAbSystem they find the player in no test.
 */
#include "game/config/abtest/AbtestController.h"

#include <numeric>

#include "engine/base/json/Json.h"
#include "engine/base/math/Random.h"
#include "engine/files/Preferences.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/utilities/DeviceUtils.h"

namespace game {
namespace {

constexpr const char* kHasDrawn = "CHECK_NEW_USER_FOR_AB_TEST";
constexpr const char* kJoined = "MODEL_ABTEST";
constexpr const char* kNewUserFocus = "NEWUSERFOCUS";
// Unlike ABTestManager::GetIndexInList, which accepts 100 or more, the draw here looks for exactly
// this value, so 100 remains an ordinary weight.
constexpr int kForcingWeight = 101;

std::vector<AbTestModel>& Configured() { return ConfigManager::Instance().GameConfigsFrb().GetListAllAbtest(); }

void Report(const std::string& event) { AnalyticsHelper::LogAnalyticDic(event, {}); }
void ReportChoice(const std::string& name) { AnalyticsHelper::LogNormalAnalytic("Ab_test", "name", name); }

}  // namespace

void AbtestController::RunAbSystem(bool firebaseOk) {
    if (std::exchange(init, true)) return;  // a start that is tried again keeps its tests
    // Has to come before the draw, or a test that the game does not know could take a share of the
    // players.
    RemoveABUndefined();
    engine::Preferences& preferences = engine::ThePreferences();
    // The presence of the key counts, not its value. It is set even when the fetch failed, so a
    // device that had no configuration at its first start is not drawn into a running test later.
    const bool isNew = !preferences.Has(kHasDrawn);
    preferences.SetInt(kHasDrawn, 1);
    if (isNew && !firebaseOk) Report(DeviceUtils::HasInternet() ? "fetchmissing_online" : "fetchmissing_offline");
    if (isNew && firebaseOk) DrawRunningTest();
    else RestoreRunningTest();
    // Focus tests go behind the drawn one, and GetModelAb takes the first match, so the drawn test
    // wins if both have the same name.
    AddFocusTests(isNew);
    preferences.Save();

    std::string all;
    for (const AbTestModel& test : listAllAbtestModel)
        all += test.abName + " focus " + std::to_string(test.focusOp) + " -- ";
    DebugInfo(std::string("isNewUser ") + (isNew ? "True" : "False") + " allAbtest " + all);
}

void AbtestController::DrawRunningTest() {
    std::vector<const AbTestModel*> runs;
    std::vector<int> weights{100};  // the first weight stands for joining no test
    for (const AbTestModel& test : Configured()) {
        if (test.State() != AbTestState::RUN) continue;
        runs.push_back(&test);
        weights.push_back(test.percentUserAb);
        // Each running test takes its weight from the share that joins nothing, down to 0. Tests
        // of 5 and 10 give the weights 85, 5 and 10, and a draw of 88 falls to the first test.
        weights[0] = std::max(weights[0] - std::max(test.percentUserAb, 0), 0);
    }
    if (runs.empty()) return ReportChoice("Ab_null");
    const auto index = static_cast<std::size_t>(GetIndexRandom(weights));
    if (index == 0) {
        Report("Ab_Current");
        Report("Ab_Current_total");
        ReportChoice("Ab_Current");
        return DebugInfo("Ab_Current");
    }
    // Index 0 means no test, so the tests are shifted by one. The entry is a copy, which lets the
    // option be set without touching the configuration.
    AbTestModel& joined = listAllAbtestModel.emplace_back(*runs[index - 1]);
    AbtestOptionChoosed(joined);
    if (joined.abName == "AB_NULL") Report("Ab_Current_total");
}

void AbtestController::AbtestOptionChoosed(AbTestModel& test) {
    test.focusOp = GetIndexRandom(test.percentOps);
    // A negative option turns into a huge unsigned number, so this one comparison covers both
    // ends. Without an event name the option still holds and is stored; it just goes unreported.
    if (const auto option = static_cast<std::size_t>(test.focusOp); option < test.eventName.size()) {
        Report(test.eventName[option]);
        ReportChoice(test.eventName[option]);
    } else {
        DebugInfo("eventName error");
    }
    // Written after focusOp is set, since the stored option is what later starts go by.
    // RunAbSystem does the saving.
    engine::ThePreferences().SetText(kJoined, engine::WriteJson(test));
}

// The stored record counts, not the configured one: the player keeps the option and its data as they were drawn.
void AbtestController::RestoreRunningTest() {
    const std::string stored = engine::ThePreferences().Text(kJoined);
    if (stored.empty()) return;
    AbTestModel joined;
    if (!engine::ReadJson(joined, stored, engine::kReplacingJson).empty())
        return DebugInfo("parse Json MODEL_ABTEST error");
    const auto stillRuns = [&](const AbTestModel& t) {
        return t.abName == joined.abName && t.State() == AbTestState::RUN;
    };
    // The stored record stays in the preferences when its test has stopped, so the player returns
    // to the same option if the test runs again.
    if (std::ranges::none_of(Configured(), stillRuns)) return;
    DebugInfo("old user update model " + joined.abName + " focus " + std::to_string(joined.focusOp));
    listAllAbtestModel.push_back(std::move(joined));
}

void AbtestController::AddFocusTests(bool isNew) {
    engine::Preferences& preferences = engine::ThePreferences();
    for (const AbTestModel& test : Configured()) {
        if (test.State() != AbTestState::FOCUS) continue;
        if (test.applyFor == "newuser") {
            // A device that was new when it met such a test carries the mark and goes on getting
            // tests for new users. One that met none at its first start stays without the mark and
            // is passed over later.
            if (!isNew && preferences.Int(kNewUserFocus) != 1) continue;
            preferences.SetInt(kNewUserFocus, 1);
        }
        listAllAbtestModel.push_back(test);
    }
}

// Picks the last index whose start is not beyond the drawn number. Weights 50, 25 and 25 start at
// 0, 50 and 75, so a draw of 60 gives index 1. An empty list gives 0.
int AbtestController::GetIndexRandom(std::span<const int> weights) {
    const auto forcing = std::ranges::find(weights, kForcingWeight);
    if (forcing != weights.end()) return static_cast<int>(forcing - weights.begin());
    // Summed in 64 bits because the weights come from the configuration and could overflow an int;
    // the total is then limited to what the random draw accepts.
    const std::int64_t total = std::accumulate(weights.begin(), weights.end(), std::int64_t{0});
    const int drawn = engine::TheRandom().Int(0, static_cast<int>(std::clamp<std::int64_t>(total, 0, INT32_MAX)));
    int result = 0;
    std::int64_t start = 0;
    for (int index = 0; const int weight : weights) {
        if (start <= drawn) result = index;
        start += weight;
        ++index;
    }
    return result;
}

void AbtestController::RemoveAb(std::string_view name) {
    std::vector<AbTestModel>& tests = Configured();
    const auto found = std::ranges::find(tests, name, &AbTestModel::abName);
    if (found != tests.end()) tests.erase(found);
}

void AbtestController::RemoveABUndefined() {
    std::erase_if(Configured(), [](const AbTestModel& test) {
        if (!IsABName(test.abName)) DebugInfo("*AB test UNDEFINED: " + test.abName);
        return !IsABName(test.abName);
    });
}

void AbtestController::DebugInfo(std::string_view message) { LogV2::Log("ab_test", message); }

// The pointer leads into listAllAbtestModel and is good only until that list changes.
const AbTestModel* AbtestController::GetModelAb(std::string_view name) const {
    const auto found = std::ranges::find(listAllAbtestModel, name, &AbTestModel::abName);
    return found == listAllAbtestModel.end() ? nullptr : &*found;
}

int AbtestController::GetOptionAb(std::string_view name) const {
    const AbTestModel* test = GetModelAb(name);
    // A test whose focusOp is negative looks the same to callers as one the player is not in.
    return test ? test->focusOp : -1;
}

std::string AbtestController::GetDataOptionAb(std::string_view name) const {
    const AbTestModel* test = GetModelAb(name);
    // Empty text covers three cases: not in the test, no option in force, and an option without
    // data of its own.
    if (!test || test->focusOp < 0 || static_cast<std::size_t>(test->focusOp) >= test->listData.size()) return {};
    return test->listData[static_cast<std::size_t>(test->focusOp)];
}

}  // namespace game
