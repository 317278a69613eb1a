#pragma once
#include "engine/base/Log.h"

namespace game {

// A log to be handed to services, so that another one may take its place.
class ILogger {
public:
    virtual ~ILogger() = default;
    virtual void LogInfo(const std::string& message) { engine::Log("<color=green>[INFO]</color>" + message); }
    virtual void LogWarning(const std::string& message) {
        engine::LogWarning("<color=yellow>[WARNING]</color>" + message);
    }
    virtual void LogError(const std::string& message) { engine::LogError("<color=red>[ERROR]</color>" + message); }
};
class GenericLogger : public ILogger {};

}  // namespace game
