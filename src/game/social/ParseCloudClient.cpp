#include "game/social/ParseCloudClient.h"

#include "engine/time/Workers.h"

namespace game {

engine::Task<CloudResultData> ParseCloudClient::CallCloudFunctionAsync(std::string function, std::string parameters) {
    if (!server) co_return CloudResultData{.code = 100, .error = "no server", .result = {}};
    const auto call =
        engine::TheWorkers().Run([server = server, function, parameters] { return server(function, parameters); });
    const double end = engine::TheClock().Real() + kPatience;
    co_await engine::Until([call, end] { return call.Done() || engine::TheClock().Real() > end; });
    if (!call.Done()) co_return CloudResultData{.code = 124, .error = "no answer", .result = {}};
    co_return call.Result();
}

}  // namespace game
