#include "game/social/ParseCloudClient.h"

#include "engine/time/Workers.h"

namespace game {

engine::Task<CloudResultData> ParseCloudClient::CallCloudFunctionAsync(std::string function, std::string parameters) {
    if (!server) co_return CloudResultData{.code = 100, .error = "no server", .result = {}};
    co_return co_await engine::TheWorkers().Run(
        [server = server, function, parameters] { return server(function, parameters); });
}

}  // namespace game
