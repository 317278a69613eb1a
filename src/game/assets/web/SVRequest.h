#pragma once
#include "engine/base/json/Json.h"
#include "engine/web/WebRequest.h"

namespace game {

// Posts a form and takes a JSON object for an answer. Unused in the game.
//
//     SVRequest request(url, {"name", "Ada", "score", "120"});
//     co_await engine::Until([&] { return !request.keepWaiting(); });
//     if (!request.isError()) Show(request.data->at("place"));
class SVRequest {
public:
    // Names and values by turns; without any, the game's time goes along as "t". Throws when the last value is missing.
    SVRequest(std::string url, const std::vector<std::string>& keyvalues);

    bool keepWaiting();
    bool isDone() const { return _isDone; }
    bool isError() const { return _isError; }
    const std::string& errorMessage() const { return www->Error(); }

    std::shared_ptr<const engine::Json> data;  // once it is done; null after an error

private:
    engine::WebRequestRef www;
    bool _isDone = false, _isError = false;
};

}  // namespace game
