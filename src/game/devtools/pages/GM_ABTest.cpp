#include "game/devtools/pages/GM_ABTest.h"

#include <fmt/format.h>

#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "engine/host/App.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Dropdown.h"
#include "engine/ui/widgets/TextField.h"
#include "game/config/ConfigManager.h"
#include "game/config/DeveloperSwitches.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/remote/FireBaseConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/devtools/console/DataWipe.h"
#include "game/kit/logging/LogV2.h"

namespace game {
namespace {

const std::vector<std::string> Ab_State{"FOCUS", "STOP", "RUN"};

void KeepConfiguration() {
    FireBaseConfigManager::Instance().GM_SaveCurrentConfig();
    developer::Switch(developer::kManualConfig, true);
}

}  // namespace

std::vector<AbTestModel*> GM_ABTest::GetData() {
    std::vector<AbTestModel*> tests;
    for (AbTestModel& test : ConfigManager::Instance().GameConfigsFrb().GetListAllAbtest()) tests.push_back(&test);
    std::ranges::stable_sort(tests, {}, [](const AbTestModel* test) { return engine::ToLower(test->abName); });
    return tests;
}
AbTestModel* GM_ABTest::Model() const {
    const std::vector<AbTestModel*> tests = GetData();
    const auto found = std::ranges::find(tests, shown_, &AbTestModel::abName);
    return found == tests.end() ? nullptr : *found;
}

void GM_ABTest::OnCreated() {
    for (std::size_t i = 0; i < fields.size(); ++i) {
        fields[i]->changed += {*this, [this, i](const std::string& text) { Write(i, text); }};
    }
}
void GM_ABTest::OnEnabled() {
    std::vector<std::string> names;
    for (const AbTestModel* test : GetData()) names.push_back(test->abName);
    if (names.empty()) names.emplace_back("No tests");
    tests->SetOptions(std::move(names));
    tests->SetSilently(0);
    OnAbChange(0);
}

// ---------------------------------------------------------------- the test that is shown
void GM_ABTest::OnAbChange(int index) {
    const std::vector<AbTestModel*> all = GetData();
    const auto at = static_cast<std::size_t>(index);
    shown_ = at < all.size() ? all[at]->abName : "";
    Refresh();
}
void GM_ABTest::OnStateChange(int index) {
    if (AbTestModel* test = Model()) test->state = states->options.at(static_cast<std::size_t>(index));
}
void GM_ABTest::Refresh() {
    RefreshOpsBtn(false);
    OnListData_Click();
    const AbTestModel* test = Model();
    states->SetInteractable(test);
    percentUser->text = test ? fmt::format("{}% of players", test->percentUserAb) : "";
    std::vector<std::string> all = Ab_State;
    if (test && std::ranges::find(all, test->state) == all.end()) all.push_back(test->state);
    const auto index = test ? std::ranges::find(all, test->state) - all.begin() : 0;
    states->SetOptions(std::move(all));
    states->SetSilently(static_cast<int>(index));
    if (test) LogV2::Log(fmt::format("index: {}  {}  {}", index, test->state, test->abName));
}

// ---------------------------------------------------------------- its option
void GM_ABTest::RefreshOpsBtn(bool wasChange) {
    const AbTestModel* test = Model();
    const int own = AbtestController::Instance().GetOptionAb(shown_);
    LogV2::Log(fmt::format("chooseOp {}", own));
    const int lit = wasChange && test ? test->focusOp : own;
    for (int i = 0; i < static_cast<int>(btnOps.size()); ++i) {
        engine::Image& button = *btnOps[static_cast<std::size_t>(i)];
        button.Owner().SetActive(test && i < static_cast<int>(test->percentOps.size()) + 1);
        button.SetSprite(i == lit + 1 ? focusOn : focusOff);
    }
}
void GM_ABTest::OnBtnFocusOp_Click(int op) {
    AbTestModel* test = Model();
    if (!test) return;
    LogV2::Log(fmt::format("Before: {}", test->focusOp));
    test->focusOp = op;
    LogV2::Log(fmt::format("After: {}", test->focusOp));
    RefreshOpsBtn(true);
}

// ---------------------------------------------------------------- its lists
void GM_ABTest::Show(View view) {
    view_ = view;
    for (std::size_t i = 0; i < views.size(); ++i) {
        views[i]->SetSprite(i == static_cast<std::size_t>(view) ? focusOn : focusOff);
    }
    std::vector<std::string> entries;
    if (const AbTestModel* test = Model()) {
        if (view == View::Data) entries = test->listData;
        if (view == View::Events) entries = test->eventName;
        if (view == View::Json) entries = {test->dataJsonStr};
        if (view == View::Weights) {
            for (const int weight : test->percentOps) entries.push_back(std::to_string(weight));
        }
    }
    for (std::size_t i = 0; i < fields.size(); ++i) {
        fields[i]->Owner().SetActive(i < entries.size());
        if (i < entries.size()) fields[i]->SetTextSilently(engine::Replace(entries[i], "\n", " "));
    }
}
void GM_ABTest::Write(std::size_t index, const std::string& text) {
    AbTestModel* test = Model();
    if (!test) return;
    const auto put = [&](auto& list, const auto& value) {
        if (index < list.size()) list[index] = value;
    };
    switch (view_) {
        case View::Data: return put(test->listData, text);
        case View::Events: return put(test->eventName, text);
        case View::Json: test->dataJsonStr = text; return;
        case View::Weights:
            if (const std::optional<int> weight = engine::ParseNumber<int>(text)) put(test->percentOps, *weight);
    }
}

// ---------------------------------------------------------------- for the next start
void GM_ABTest::OnApply_Click() {
    KeepConfiguration();
    ClearDB();
    engine::TheApp().Quit();
}
void GM_ABTest::OnApplyAndClear_Click() {
    const std::string forceCountry = engine::ThePreferences().Text(developer::kForceCountry);
    ClearAllData();
    if (!forceCountry.empty()) engine::ThePreferences().SetText(developer::kForceCountry, forceCountry);
    KeepConfiguration();
    engine::TheApp().Quit();
}
void GM_ABTest::OnReloadFireBase() {
    engine::ThePreferences().SetInt(developer::kManualConfig, -1);
    engine::ThePreferences().Save();
    engine::TheApp().Quit();
}

}  // namespace game
