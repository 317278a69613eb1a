#pragma once
#include "engine/base/OrderedMap.h"
#include "game/content/SdkResponse.h"
#include "game/content/telemetry/Descriptors.h"

namespace game::zrm {

class Activity;
using ActivityPtr = std::shared_ptr<Activity>;

// What a span records. Times are milliseconds since 1970.
struct TraceData {
    std::string traceId, spanId, parentId;
    std::string name, serviceName = "zrm-sdk";
    std::int64_t start = 0, end = 0;
    std::int64_t deltaTimestamp = 0;  // how far the service's clock is ahead of the device's
    int samplingValue = 0;            // one trace in so many is kept; 0: not set
    bool samplingStatus = false;      // whether this trace is kept
    bool error = false;
    std::string errorMessage, errorPlace;
    engine::OrderedMap<std::string, engine::Argument> attributes;  // "download.cdn", "result.code", ...

    Fields ToRecord() const;  // all of it under its keys, with the client, the device and the application
};

// A span: one timed step of an operation, in a tree of them. Its ids travel to the service in request headers. A
// finished span is a line in the journal and goes no further.
class Activity : public std::enable_shared_from_this<Activity> {
public:
    static ActivityPtr Root(std::string name, int samplingValue = 0);
    ActivityPtr CreateChild(std::string name, std::optional<std::int64_t> start = {});
    ActivityPtr CreateChildWithServiceName(std::string name, std::string serviceName);

    Activity& Set(const std::string& key, engine::Argument value);
    Activity& SetResultCode(ResultCode code);
    Activity& SetResponseCode(int code, const std::string& message = {}, const std::string& detail = {});
    Activity& SetStatusCode(int status);            // its ancestors get the same
    Activity& SetCDNName(const std::string& name);  // the whole trace has one name
    Activity& SetSearchResultCount(int count);
    void SetServiceName(std::string name) { trace_.serviceName = std::move(name); }

    static bool PreSampling(int value, std::string_view traceId);
    void PresamplingWithValue(int value) { SetRootSampling(PreSampling(value, trace_.traceId), value); }
    void SetRootSampling(bool status, int value);  // also for its descendants
    void SetDeltaTime(std::int64_t offset);        // shifts its start and those of its descendants

    // Finishes its children first. A message makes it a failure. Only the first call counts.
    void FinishSpan(const std::string& errorMessage = {}, std::int64_t manualEndTime = 0,
                    std::source_location place = std::source_location::current());
    void Finish(ResultCode code, const std::string& errorMessage = {},
                std::source_location place = std::source_location::current());
    void KillEvent();  // it and its descendants are never reported

    const TraceData& Trace() const { return trace_; }
    bool IsFinished() const { return isFinished_; }
    bool IsRoot() const { return trace_.parentId.empty(); }

private:
    void ForAll(const std::function<void(Activity&)>& visit);

    TraceData trace_;
    bool isFinished_ = false;
    std::weak_ptr<Activity> parent_;
    std::vector<ActivityPtr> children_;
};

}  // namespace game::zrm
