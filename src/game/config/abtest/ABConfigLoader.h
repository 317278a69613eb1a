#pragma once
#include "engine/base/Log.h"
#include "engine/base/json/Json.h"
#include "game/config/abtest/AbtestController.h"

namespace game {

// The data of one of a test's options as a record; nothing when it has none, or that makes no sense.
template <class T>
std::optional<T> GetDataAbTest(const AbTestModel& test, int option) {
    const auto index = static_cast<std::size_t>(option);
    if (index >= test.listData.size() || test.listData[index].empty()) return {};
    T record{};
    if (engine::ReadJson(record, test.listData[index], engine::kReplacingJson).empty()) return record;
    engine::LogWarning("Can't Parse JsonDataABtest " + test.abName);
    return {};
}

// The player's option of a test as a record, with its defaults where the data is of no use. Nothing outside the test.
template <class T>
std::optional<T> OptionOf(std::string_view abName) {
    const AbTestModel* test = AbtestController::Instance().GetModelAb(abName);
    if (!test || test->focusOp < 0) return {};
    return GetDataAbTest<T>(*test, test->focusOp).value_or(T{});
}

// Settings that a test may replace, settled when they are first asked for.
template <class T>
class ABConfigLoader {
public:
    const T& Init(std::string_view abName, T defaultConfig = {}) {
        const AbTestModel* test = AbtestController::Instance().GetModelAb(abName);
        if (!CurrentConfig && test) CurrentConfig = GetDataAbTest<T>(*test, test->focusOp);
        if (!CurrentConfig) CurrentConfig = std::move(defaultConfig);
        return *CurrentConfig;
    }
    std::optional<T> CurrentConfig;
};

}  // namespace game
