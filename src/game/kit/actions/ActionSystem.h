#pragma once
#include "game/kit/actions/IAction.h"

namespace game {

// Does what a short text tells it: {"type": "NAVIGATE", "param": {"path": "HOME"}}. Popups, quests and notifications
// hold such commands. Whatever goes wrong ends in the log and in onFail.
class ActionSystem {
public:
    static void ExecuteAction(const std::string& json, ActionCallback onSuccess = {}, ActionCallback onFail = {});
    // Null, with the reason in the log, when the text makes no sense.
    static std::shared_ptr<IAction> GenerateAction(const std::string& json, std::string placement = {});

    // Each subsystem registers the actions that only it can carry out.
    using Make = std::shared_ptr<IAction> (*)();
    static void Register(ActionType type, Make make);
};

// All commands of this run and what became of them, for developers to read.
struct ActionSystemLogs {
    static const std::string& CurrentLogs();
    static void Log(std::string_view text);
};

}  // namespace game
