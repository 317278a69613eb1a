#include "game/content/telemetry/Activity.h"

#include <fmt/format.h>

#include <random>

#include "engine/host/Journal.h"
#include "game/content/ZrmSDK.h"
#include "game/content/client/GameService.h"

namespace game::zrm {
namespace {

constexpr const char* kCdnName = "download.cdn_name";

std::string RandomId() {
    std::random_device chance;
    return fmt::format("{:08x}{:08x}", chance(), chance());
}

}  // namespace

Fields TraceData::ToRecord() const {
    Fields record{{"trace.trace_id", traceId},
                  {"trace.span_id", spanId},
                  {"trace.parent_id", parentId},
                  {"name", name},
                  {"service.name", serviceName},
                  {"duration_ms", end - start},
                  {"deltaTimestamp", deltaTimestamp},
                  {"sampling_value", samplingValue},
                  {"error", error},
                  {"error.message ", errorMessage},
                  {"error.stacktrace", errorPlace},
                  {"device_ts", start - deltaTimestamp},
                  {"request.base_url", "v4"},
                  {"app.zrm_version", ZrmSDK::VERSION},
                  {"honeycomb.lib_name", kTelemetryLibrary},
                  {"honeycomb.lib_version", kTelemetryVersion}};
    record.insert(record.end(), attributes.begin(), attributes.end());
    if (const ZrmSDK* client = ZrmSDK::GetInstance(false)) {
        record.insert(record.end(), {{"app.zrm_first_initialized_time", client->FirstInitializedTime},
                                     {"app.zrm_initialized_time", client->InitializedTime},
                                     {"app.zrm_session_time", client->SessionTime},
                                     {"firebase_config_fetched", client->IsFirebaseConfigFetched},
                                     {"app.zrm_id", client->GameService().GameId()},
                                     {"app.product_code", client->GameService().ProductCode()},
                                     {"app.product_full_code", client->ProductCodeFull()}});
    }
    for (const auto& [key, value] : DeviceInfoExtend()) record.emplace_back("device." + key, value);
    for (const auto& [key, value] : ApplicationInfoExtend()) record.emplace_back("app." + key, value);
    return record;
}

ActivityPtr Activity::Root(std::string name, int samplingValue) {
    auto root = std::make_shared<Activity>();
    root->trace_.name = std::move(name);
    root->trace_.traceId = RandomId() + RandomId();
    root->trace_.spanId = RandomId();
    root->trace_.start = Utils::NowMilliseconds();
    root->PresamplingWithValue(samplingValue);
    return root;
}

ActivityPtr Activity::CreateChild(std::string name, std::optional<std::int64_t> start) {
    const ActivityPtr child = children_.emplace_back(std::make_shared<Activity>());
    child->parent_ = weak_from_this();
    child->isFinished_ = isFinished_;
    TraceData& trace = child->trace_;
    trace.name = std::move(name);
    trace.traceId = trace_.traceId;
    trace.spanId = RandomId();
    trace.parentId = trace_.spanId;
    trace.deltaTimestamp = trace_.deltaTimestamp;
    trace.samplingStatus = trace_.samplingStatus;
    trace.samplingValue = trace_.samplingValue;
    trace.start = start.value_or(Utils::NowMilliseconds() + trace_.deltaTimestamp);
    for (const char* inherited : {"download.method", kCdnName}) {
        if (const engine::Argument* value = trace_.attributes.Find(inherited)) child->Set(inherited, *value);
    }
    return child;
}
ActivityPtr Activity::CreateChildWithServiceName(std::string name, std::string serviceName) {
    ActivityPtr child = CreateChild(std::move(name));
    child->SetServiceName(std::move(serviceName));
    return child;
}

void Activity::ForAll(const std::function<void(Activity&)>& visit) {
    visit(*this);
    for (const ActivityPtr& child : children_) child->ForAll(visit);
}

Activity& Activity::Set(const std::string& key, engine::Argument value) {
    trace_.attributes[key] = std::move(value);
    return *this;
}
Activity& Activity::SetResultCode(ResultCode code) {
    const int number = static_cast<int>(code);
    return Set("result.code", number).Set("result.message", engine::TypeOf<ResultCode>().Name(number));
}
Activity& Activity::SetResponseCode(int code, const std::string& message, const std::string& detail) {
    return Set("response.code", code).Set("response.message", message).Set("response.detail", detail);
}
Activity& Activity::SetStatusCode(int status) {
    if (const ActivityPtr parent = parent_.lock()) parent->SetStatusCode(status);
    return Set("response.status_code", std::to_string(status));
}
Activity& Activity::SetCDNName(const std::string& name) {
    if (const ActivityPtr parent = parent_.lock()) parent->SetCDNName(name);
    else ForAll([&](Activity& span) { span.Set(kCdnName, name); });
    return *this;
}
Activity& Activity::SetSearchResultCount(int count) {
    return Set("search.result.count", count < 1 ? "null" : std::to_string(count));
}

bool Activity::PreSampling(int value, std::string_view traceId) {
    if (value == 0) return false;
    std::uint32_t hash = 2166136261u;  // FNV-1a
    for (const char c : traceId) hash = (hash ^ static_cast<unsigned char>(c)) * 16777619u;
    return hash <= static_cast<std::uint32_t>(std::int64_t{4294967294} / value);
}
void Activity::SetRootSampling(bool status, int value) {
    ForAll([=](Activity& span) { span.trace_.samplingStatus = status, span.trace_.samplingValue = value; });
}
void Activity::SetDeltaTime(std::int64_t offset) {
    ForAll([=](Activity& span) { span.trace_.deltaTimestamp = offset, span.trace_.start += offset; });
}

void Activity::FinishSpan(const std::string& errorMessage, std::int64_t manualEndTime, std::source_location place) {
    if (isFinished_) return;
    isFinished_ = true;
    trace_.error = !errorMessage.empty();
    trace_.errorMessage = errorMessage;
    const ActivityPtr parent = parent_.lock();
    if (trace_.error && !(parent && parent->trace_.error)) {  // only the topmost failing span has the place
        const std::string_view file = place.file_name();
        trace_.errorPlace =
            fmt::format("{}:{}:{}", file.substr(file.rfind('/') + 1), place.function_name(), place.line());
    }
    for (const ActivityPtr& child : children_) child->FinishSpan(errorMessage);
    trace_.end = manualEndTime != 0 ? manualEndTime : Utils::NowMilliseconds() + trace_.deltaTimestamp;
    if (trace_.samplingValue == 0) ZrmDebug::Warning(trace_.name + " not set sampling value");
    if (!trace_.samplingStatus || !engine::TheJournal().On()) return;
    engine::TheJournal().Note("span", fmt::format("{} {} ms {}", trace_.name, trace_.end - trace_.start, errorMessage));
}
void Activity::Finish(ResultCode code, const std::string& errorMessage, std::source_location place) {
    if (!isFinished_) SetResultCode(code).FinishSpan(errorMessage, 0, place);
}
void Activity::KillEvent() {
    ForAll([](Activity& span) { span.isFinished_ = true; });
}

}  // namespace game::zrm
