#include "game/kit/actions/BaseAction.h"

#include <fmt/format.h>

#include <nlohmann/json.hpp>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/json/Json.h"
#include "game/kit/actions/ActionSystem.h"

namespace game {

void AnyAction::InitData(const std::string& json) {
    struct Count {
        int next = 0;
    };
    static engine::PerRun<Count> count;
    engine::Problems problems;
    const engine::Json command = engine::ParseJson(json, problems);
    const auto [type, record] = Data();
    const auto param = command.find("param");
    if (param == command.end() || param->is_null()) {
        engine::LogError("[AS] Cant serialize action data class: " + std::string(type->fullName));
    } else if (problems = FromJson(*type, record, *param); !problems.empty()) {
        throw std::runtime_error(ToText(problems));
    }
    id_ = std::to_string(count->next++);
}

void AnyAction::Run(ActionCallback onSuccess, ActionCallback onFail) {
    const auto keep = shared_from_this();
    const auto told = [id = id_](ActionCallback callback, const char* outcome) {
        return [=] {
            if (callback) callback();
            ActionSystemLogs::Log(fmt::format("Run {} action ID{}", outcome, id));
        };
    };
    const ActionCallback failed = told(std::move(onFail), "failed");
    ActionSystemLogs::Log("RunAction: ID" + id_);
    try {
        Execute(told(std::move(onSuccess), "success"), failed);
    } catch (const std::exception& e) {
        engine::LogError(fmt::format("[AS] error running action {} \n E:{}", typeid(*this).name(), e.what()));
        failed();
    }
}

}  // namespace game
