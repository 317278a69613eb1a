// Signing in, keeping the tokens fresh, and the step that every call goes through.
#include "engine/files/Preferences.h"
#include "engine/host/Device.h"
#include "game/assets/files/FileUtilities.h"
#include "game/config/app/GameInfo.h"
#include "game/content/ZrmSDK.h"
#include "game/content/client/GameService.h"
#include "game/kit/Singleton.h"
#include "game/sdk/SystemLanguage.h"

namespace game::zrm {
namespace {

using engine::ThePreferences;
using Texts = engine::OrderedMap<std::string, std::string>;

constexpr const char* kToken = "@Zrm_cached_token@";
constexpr const char* kRefreshToken = "@Zrm_cached_refresh_token@";
constexpr const char* kMediaUrl = "@Zrm_cached_base_url@";
constexpr const char* kGameId = "key_game_id";
constexpr const char* kProductCode = "key_product_code";
constexpr const char* kProvider = "key_zrm_cdn_provider";
constexpr const char* kUsesEngineDownloader = "key_zrm_cdn_engine_downloader";
constexpr double kReauthenticationPatience = 15;  // seconds, for each of its two steps

std::string Secret(const char* key) {
    const std::string stored = ThePreferences().Text(key);
    return stored.empty() ? "" : FileUtilities::DecodeData(stored);
}
void KeepSecret(const char* key, const std::string& secret) {
    ThePreferences().SetText(key, FileUtilities::EncodeData(secret));
}

std::string SamplingKey(const std::string& kind) { return "key_sampling_value_" + kind; }

// Always of the web, so that the service cannot point at the device's own files.
std::string NormalMediaUrl(std::string url) {
    if (!url.ends_with('/') && !url.ends_with('\\')) url += '/';
    return url.starts_with("http://") || url.starts_with("https://") ? url : "https://" + url;
}

// Takes the service's sampling decision, and moves the trace onto the service's clock.
void GetObservability(const Observability& seen, Activity& root, Activity& call, Activity& request) {
    if (!seen.clientSent || !seen.serverReceived || !seen.serverSent) return;
    if (root.IsRoot()) root.SetRootSampling(seen.samplingStatus, seen.samplingValue);
    const std::int64_t now = Utils::NowMilliseconds();
    const auto span = [](std::int64_t from, std::int64_t to) {
        return static_cast<double>(to) - static_cast<double>(from);
    };
    const double offset = (span(*seen.clientSent, *seen.serverReceived) + span(now, *seen.serverSent)) / 2;
    if (std::abs(offset) > 1e13 || std::abs(span(now, *seen.serverSent)) > 1e13) return;  // no clock is centuries off
    call.CreateChild("zrm_api_response", *seen.serverSent)->FinishSpan({}, now + static_cast<std::int64_t>(offset));
    call.CreateChild("zrm_response_handler");
    root.SetDeltaTime(static_cast<std::int64_t>(offset));
    request.FinishSpan({}, *seen.serverReceived);
}

engine::Task<bool> SucceedsInTime(GameService::Answer<InitResponse> answer) {
    const double end = engine::TheClock().Real() + kReauthenticationPatience;
    co_await engine::Until([answer, end] { return answer.Done() || engine::TheClock().Real() >= end; });
    co_return answer.Done() && answer.Result().IsSuccess();
}

}  // namespace

GameService::GameService()
    : Language(SystemLanguage::Locale()),
      endpoint_(ZrmConstant::API_BASE_URL()),
      cookie_("bundleID=" + Singleton::GameInfo().BundleId) {
    transport_.SetHeader("version", ZrmSDK::VERSION);
    transport_.SetHeader(RestAPIHandlerAsync::kTokenHeader, Secret(kToken));
    transport_.SetHeader("Cookie", cookie_);
    transport_.SetHeader("Accept-Encoding", "gzip,deflate");
    for (const auto& [name, key] : {std::pair{"Token", kToken}, {"RefreshToken", kRefreshToken}}) {
        ZrmDebug::Log(std::string(name) + " cached: " + (Secret(key).empty() ? "False" : "True"));
    }
    ZrmDebug::Log("Constructor " + transport_.DumpHeader());
    ZrmDebug::Log("CDN Provider: " + CDNProvider());
    ZrmDebug::Log("Locale: " + Language);
    stopwatch.Start();
    RemoveCutOffDownloads();
}

std::string GameService::MediaBaseUrl() const { return ThePreferences().Text(kMediaUrl); }
std::string GameService::GameId() const { return ThePreferences().Text(kGameId); }
std::string GameService::ProductCode() const { return ThePreferences().Text(kProductCode); }
std::string GameService::CDNProvider() const { return ThePreferences().Text(kProvider, "aws"); }
bool GameService::UseEngineDownloader() const { return ThePreferences().Int(kUsesEngineDownloader) > 0; }

void GameService::SetEndpoint(std::string endpoint) {
    ZrmDebug::Log("Set endpoint: " + endpoint);
    endpoint_ = std::move(endpoint);
}
void GameService::SetCDNProvider(const std::string& provider) {
    ZrmDebug::Log("Set CDNProvider: " + provider);
    ThePreferences().SetText(kProvider, provider);
    ThePreferences().Save();
}
void GameService::SetUseEngineDownloader(bool use) {
    ZrmDebug::Log(std::string("Set UseEngineDownloader: ") + (use ? "True" : "False"));
    ThePreferences().SetBool(kUsesEngineDownloader, use);
    ThePreferences().Save();
}
void GameService::SetContentCompressed(bool compressed) {
    // Without the header the engine would offer every encoding that it can unpack.
    transport_.SetHeader("Accept-Encoding", compressed ? "gzip, deflate" : "identity");
}

// --- tokens

GameService::Answer<InitResponse> GameService::Init(std::string accessKey, ActivityPtr parent) {
    songContentCache_.clear();
    const ActivityPtr span = OpenSpan("zrm_init", "init", parent);
    if (accessKey.empty()) {
        ZrmDebug::Error("Init SDK error: Empty access key");
        span->Finish(ResultCode::InvalidAccessKey, "Empty or null access key");
        co_return SdkResponse<InitResponse>(ResultCode::InvalidAccessKey, "Empty or null acccess key");
    }
    accessKey_ = accessKey;
    const Texts request{{"access_key", accessKey}, {"device_id", engine::TheDevice().id}, {"region", RegionCode}};
    const SdkResponse<InitResponse> answer = co_await AskForTokens("/init", engine::WriteJson(request), "init", span);
    if (answer.IsSuccess()) {
        GameName = answer.Data.game;
        ThePreferences().SetText(kGameId, answer.Data.game_id);
        ThePreferences().SetText(kProductCode, answer.Data.product_code);
        ThePreferences().Save();
    } else {
        ZrmDebug::Error("Init task has exception: " + answer.ErrorMessage);
    }
    SendInitEvent(answer.ErrorMessage);
    co_return answer;
}

GameService::Answer<InitResponse> GameService::Refresh(ActivityPtr parent) {
    ZrmDebug::Log("Refresh token");
    const Texts request{{"refresh_token", Secret(kRefreshToken)}};
    return AskForTokens("/refresh", engine::WriteJson(request), "refresh", OpenSpan("zrm_refresh", "refresh", parent));
}

GameService::Answer<InitResponse> GameService::AskForTokens(std::string path, std::string body,
                                                            std::string samplingKind, ActivityPtr span) {
    span->SetCDNName(CDNProvider()).Set("region_code", RegionCode);
    transport_.SetHeader("cdn-provider", CDNProvider());
    InitResponse answer =
        Decode<InitResponse>(co_await ExecuteApi({endpoint_ + path, path, samplingKind, span, {}, body}));
    if (!WentWell(answer)) {
        span->SetResponseCode(answer.ResponseCode).Finish(ResultCode::HttpResponseError, answer.ErrorMessage);
        co_return SdkResponse<InitResponse>(ResultCode::ExceptionFlow, answer.ErrorMessage);
    }
    if (answer.token.empty()) co_return Fail<InitResponse>(*span, ResultCode::ExceptionFlow, "the answer has no token");

    KeepSecret(kToken, answer.token);
    KeepSecret(kRefreshToken, answer.refresh_token);
    ThePreferences().SetText(kMediaUrl, NormalMediaUrl(answer.media));
    ThePreferences().Save();
    ZrmDebug::Log("Media Url: " + MediaBaseUrl());
    transport_.SetHeader(RestAPIHandlerAsync::kTokenHeader, answer.token);
    ++tokenCount_;
    span->Set("download.cdn", Utils::GetCDNInformation(MediaBaseUrl())).Finish(ResultCode::Success);
    co_return SdkResponse<InitResponse>(std::move(answer));
}

void GameService::SendInitEvent(const std::string& failureReason) const {
    log.Log("zrm_init", {{"honeycomb_version", kTelemetryVersion},
                         {"endpoint_path", endpoint_ + "/init"},
                         {"endpoint_hostname", Utils::GetHost(endpoint_)},
                         {"game_id", GameId()},
                         {"game_name", GameName},
                         {"product_code", ProductCode()},
                         {"media_base_url", MediaBaseUrl()},
                         {"cdn_provider", CDNProvider()},
                         {"use_engine_downloader", UseEngineDownloader()},
                         {"failure_reason", failureReason}});
}

engine::Task<> GameService::Reauthenticate(ActivityPtr parent) {
    if (co_await SucceedsInTime(Refresh(parent)))
        co_return ZrmDebug::Log("Got Unauthorized and refresh token successfully");
    ZrmDebug::Warning("Calling Refresh Token Failed");
    if (co_await SucceedsInTime(Init(accessKey_, parent))) {
        ZrmDebug::Log("Got Unauthorized because of expired tokens and reInit successfully");
    } else {
        ZrmDebug::Warning("Tokens are expired.");
    }
}

// --- calls

ActivityPtr GameService::OpenSpan(std::string name, const std::string& samplingKind, const ActivityPtr& parent) {
    if (parent) return parent->CreateChild(std::move(name));
    return Activity::Root(std::move(name), ThePreferences().Int(SamplingKey(samplingKind)));
}

void GameService::SetTracingHeader(const Activity& span) {
    transport_.RemoveHeader("x-honeycomb-trace");
    if (span.IsFinished()) return;
    const TraceData& trace = span.Trace();
    transport_.SetHeader("x-honeycomb-trace", "1;trace_id=" + trace.traceId + ",parent_id=" + trace.spanId);
    transport_.SetHeader("x-honeycomb-timestamp-client-sent", std::to_string(Utils::NowMilliseconds()));
    transport_.SetHeader("traceparent", "00-" + trace.traceId + "-" + trace.spanId);
    transport_.SetHeader("tracestate", "");
}

engine::Task<HttpResponse> GameService::ExecuteApi(Call call) {
    call.span->Set("request.method", call.post ? "POST" : "GET").Set("request.path", call.path);
    const ActivityPtr callSpan = call.span->CreateChild("zrm_call_api");
    const ActivityPtr requestSpan = callSpan->Set("endpoint", call.url).CreateChild("zrm_api_request");
    const auto send = [&] {
        SetTracingHeader(*callSpan);
        return transport_.AsyncCallApi(call.url, call.post ? RestType::POST : RestType::GET, call.post.value_or(""));
    };

    const int tokenSent = tokenCount_;
    HttpResponse response = co_await send();
    if (response.StatusCode == 401 && !call.post) {
        // Another call may have fetched a new token since this one was sent, or be about to.
        if (tokenCount_ == tokenSent) {
            if (!reauthentication_ || reauthentication_.Done()) reauthentication_ = Reauthenticate(callSpan);
            co_await engine::Task<>(reauthentication_);
        }
        response = co_await send();
    }

    callSpan->SetStatusCode(response.StatusCode);
    if (!response.ContentEncoding.empty()) {
        callSpan->Set("content_length", response.Size).Set("content_encoding", response.ContentEncoding);
    }
    if (response.HasError) {
        callSpan->SetResponseCode(response.ResponseCode, response.ErrorMessage, response.ErrorDetail);
        callSpan->FinishSpan(response.ErrorMessage);
        if (response.StatusCode == 401 && !call.post)
            call.span->Finish(ResultCode::HttpIsUnauthorized, "Http is unauthorized");
    } else {
        ThePreferences().SetInt(SamplingKey(call.samplingKind), response.observability.samplingValue);
        ThePreferences().Save();
        GetObservability(response.observability, call.root ? *call.root : *call.span, *callSpan, *requestSpan);
    }
    co_return response;
}

void GameService::DecodeInto(const engine::Type& type, void* record, CallOutcome& outcome,
                             const HttpResponse& response) {
    outcome = {response.ResponseCode, response.ErrorMessage};
    if (response.HasError) return;
    const engine::Problems problems =
        engine::ReadJson(type, record, response.Data, {.anyCase = false, .takeNull = false});
    if (!problems.empty()) outcome = {0, "the answer cannot be read at " + problems.front().place};
}

}  // namespace game::zrm
