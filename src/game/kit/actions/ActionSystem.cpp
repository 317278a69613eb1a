#include "game/kit/actions/ActionSystem.h"

#include <fmt/format.h>

#include "engine/base/DateTime.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/json/Json.h"
#include "engine/base/text/ParseNumber.h"
#include "game/kit/actions/ANavigate.h"
#include "game/kit/actions/OpenActions.h"
#include "game/kit/actions/SongActions.h"

namespace game {
namespace {

struct TypeDataOnly {
    std::string type;
    DESCRIBED(TypeDataOnly, type)
};

template <class T>
std::shared_ptr<IAction> New() {
    return std::make_shared<T>();
}
struct Actions {
    std::map<ActionType, ActionSystem::Make> makers = {
        {ActionType::Navigate, &New<ANavigate>},
        {ActionType::PlaySong, &New<APlaySong>},
        {ActionType::OpenStore, &New<AOpenStore>},
        {ActionType::OpenUrl, &New<AOpenURL>},
        {ActionType::PlaySongAndUnlock, &New<APlaySongAndUnlock>},
        {ActionType::PlayReviewSong, &New<APlaySongPreview>},
    };
    std::string log;
};
engine::PerRun<Actions> actions;

std::optional<ActionType> TypeOf(const std::string& text) {
    if (const auto number = engine::ParseNumber<int>(text)) return static_cast<ActionType>(*number);
    const auto named = engine::TypeFor<ActionType>::Get().NumberByAnyCase(text);
    return named ? std::optional(static_cast<ActionType>(*named)) : std::nullopt;
}

std::shared_ptr<IAction> MakeFor(ActionType type) {
    const auto maker = actions->makers.find(type);
    if (maker != actions->makers.end()) return maker->second();
    const char* name = engine::TypeFor<ActionType>::Get().Name(static_cast<int>(type));
    engine::LogError("[AS] Cant get action for type: " + (name ? name : std::to_string(static_cast<int>(type))));
    return nullptr;
}

}  // namespace

bool ActionFrom::IsFromActionSystem(std::string_view placement) {
    return placement.find(LOCAL_NOTIFICATION) != placement.npos ||
           placement.find(PUSH_NOTIFICATION) != placement.npos || placement.find(INGAME_POPUP) != placement.npos;
}

void ActionSystem::Register(ActionType type, Make make) { actions->makers[type] = make; }

void ActionSystem::ExecuteAction(const std::string& json, ActionCallback onSuccess, ActionCallback onFail) {
    engine::Log("[AS] execute json:\n" + json);
    if (const auto action = GenerateAction(json)) action->Run(std::move(onSuccess), std::move(onFail));
    else if (onFail) onFail();
}

std::shared_ptr<IAction> ActionSystem::GenerateAction(const std::string& json, std::string placement) {
    TypeDataOnly only;
    const engine::Problems problems = engine::ReadJson(only, json);
    if (!problems.empty()) {
        engine::LogError("[AS] cant parse action json e:\n" + ToText(problems));
        return nullptr;
    }
    if (only.type.empty()) return nullptr;
    const std::optional<ActionType> type = TypeOf(only.type);
    if (!type) {
        engine::LogError("[AS] json not valid:\n" + json);
        return nullptr;
    }
    const std::shared_ptr<IAction> action = MakeFor(*type);
    if (!action) return nullptr;
    try {
        action->InitData(json);
    } catch (const std::exception& e) {
        engine::LogError(std::string("[AS] cant init action data e:\n") + e.what());
        return nullptr;
    }
    if (!placement.empty()) {
        if (*type == ActionType::PlaySong) placement = "trial." + placement;
        action->SetPlacement(placement);
    }
    ActionSystemLogs::Log(fmt::format("Generate Data From: {}\n   Data:{}\n   generate  success action ID{}", placement,
                                      json, action->GetID()));
    return action;
}

const std::string& ActionSystemLogs::CurrentLogs() { return actions->log; }
void ActionSystemLogs::Log(std::string_view text) {
    actions->log += fmt::format("\n\n{}:   {}", engine::DateTime::Now().ToText("G"), text);
}

}  // namespace game
