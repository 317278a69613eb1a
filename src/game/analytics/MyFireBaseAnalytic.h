#pragma once
#include "game/kit/singletons/SingletonOf.h"
#include "game/kit/utilities/AnalyticsMiddlewarePipeline.h"

namespace game {

// The sender for the analytics service. It admits events by name, stores them in the event database and, once the
// service is ready, sends them; it also sets the user properties. Features log through AnalyticsHelper.
class MyFireBaseAnalytic : public SingletonOf<MyFireBaseAnalytic> {
public:
    MyFireBaseAnalytic();  // begins to wait for the service, 30 seconds at most

    // The boot's first step: remote configuration is fetched as soon as the service is ready.
    void StartRemoteConfiguration();

    // The service is ready; events from before that are stored, but never sent.
    bool init = false;
    std::unordered_set<std::string> Whitelist;  // features add the names of their own events

    void LogNormalDic(const std::string& event, AnalyticsParameters parameters);
    // Up to two texts; a pair with an empty side ends the list.
    void LogNormal(const std::string& event, const std::string& key = {}, const std::string& value = {},
                   const std::string& key2 = {}, const std::string& value2 = {});
    // For any name; without a value when it is -100.
    void LogNormalInt(const std::string& event, const std::string& key, int value);
    static std::string ValidateFirebaseName(std::string_view name);

    // --- user properties; up to 100 changes wait for the service
    void SegmentProperties(const std::string& name, const std::string& value);
    void SegmentTimePlayStart();
    void SegmentTimePlayEnd();
    void SegmentUserType();
    void InitialSegmentInGame();

private:
    void DoInit();
    void SendAndStore(const std::string& event, std::optional<AnalyticsParameters> parameters) const;
    void WhenReady(std::function<void()> action);
    void Count(const char* prefKey, const char* property);
    void SetStartProperties();

    std::vector<std::function<void()>> queuedEvents_;
    bool startsConfiguration_ = false;
};

}  // namespace game
