#pragma once
#include "engine/time/Task.h"
#include "game/kit/singletons/SingletonOf.h"

namespace game {

// What a cloud function answered. Code 0 means that it went well; then `result` is JSON.
struct CloudResultData {
    int code = 0;
    std::string error;
    std::string result;
};

// Calls functions of the game's server.
class ParseCloudClient : public SingletonOf<ParseCloudClient> {
public:
    // Runs beside the main thread. Without one there is no server.
    using Server = std::function<CloudResultData(const std::string& function, const std::string& parameters)>;
    Server server;
    static constexpr double kPatience = 30;  // seconds; what comes later is an error

    engine::Task<CloudResultData> CallCloudFunctionAsync(std::string function, std::string parameters = "{}");
};

}  // namespace game
