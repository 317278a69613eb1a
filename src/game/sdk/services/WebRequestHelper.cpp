#include "game/sdk/services/WebRequestHelper.h"

#include "engine/base/json/Json.h"
#include "engine/draw/Texture.h"
#include "engine/web/HostMap.h"
#include "engine/web/WebRequest.h"
#include "game/kit/logging/LogV2.h"

namespace game {
namespace {

using engine::WebRequest;
using engine::WebRequestRef;

enum class Kind : std::uint8_t { Read, Write, Image };

WebRequestRef WithToken(WebRequestRef request, const std::string& token) {
    request->SetHeader("Authorization", "bearer " + token);
    return request;
}

engine::Task<ResponseData> Send(WebRequestRef request, std::string name, Kind kind) {
    co_await request->Send();
    ResponseData response;
    if (request->Succeeded()) {
        LogV2::Log("http_request", name + " complete!");
        if (kind == Kind::Image) response.image = request->AsTexture();
        else response.data = request->Text();
        co_return response;
    }
    ErrorResponseData& error = response.error.emplace();
    engine::ReadJson(error, request->Text(), engine::kPlainJson);
    if (kind == Kind::Write) error.statusCode = request->HttpError() ? request->Status() : 0;
    engine::LogWarning(name + " " + engine::WithoutQuery(request->Url()) + ": " +
                       (error.message.empty() ? request->Error() : error.message));
    co_return response;
}

}  // namespace

engine::Task<ResponseData> WebRequestHelper::Get(const std::string& uri, const std::string& token) {
    return Send(WithToken(WebRequest::Get(uri), token), "GET", Kind::Read);
}
engine::Task<ResponseData> WebRequestHelper::Post(const std::string& uri, std::string json) {
    return Send(WebRequest::PostJson(uri, std::move(json)), "POST", Kind::Write);
}
engine::Task<ResponseData> WebRequestHelper::Put(const std::string& uri, const std::string& token, std::string json) {
    return Send(WithToken(WebRequest::Put(uri, std::move(json), "application/json"), token), "PUT", Kind::Write);
}
engine::Task<ResponseData> WebRequestHelper::DownloadImage(const std::string& imageUrl) {
    return Send(WebRequest::Get(imageUrl), "Download img", Kind::Image);
}

}  // namespace game
