#pragma once
#include "engine/base/types/Ref.h"
#include "engine/base/types/Type.h"
#include "engine/time/Task.h"

namespace engine {
class Texture;
}

namespace game {

// The body of an error answer; its texts are empty when that was no such record.
struct ErrorResponseData {
    std::string error, message;
    std::int64_t statusCode = 0;  // for POST and PUT the HTTP status; 0 when no whole answer came
    DESCRIBED(ErrorResponseData, error, message, statusCode)
};

// An answer's body, or its error.
struct ResponseData {
    std::string data;
    engine::Ref<engine::Texture> image;
    std::optional<ErrorResponseData> error;
};

// The in-house SDK's JSON requests. They have no time-out and no retry, and their tasks never fail.
struct WebRequestHelper {
    static engine::Task<ResponseData> Get(const std::string& uri, const std::string& token);
    static engine::Task<ResponseData> Post(const std::string& uri, std::string json);
    static engine::Task<ResponseData> Put(const std::string& uri, const std::string& token, std::string json);
    static engine::Task<ResponseData> DownloadImage(const std::string& imageUrl);
};

}  // namespace game
