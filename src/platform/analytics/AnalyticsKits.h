#pragma once
// Stand-ins for the analytics kits of other parties. Nothing leaves the machine: each call is a line in the journal.
#include "engine/base/types/Argument.h"
#include "engine/time/Task.h"

namespace platform {

// The analytics service. Journal: `sent song_start {"song_id":"7","score":12}` and `property lvl=3`.
struct AnalyticsKit {
    using Parameters = std::vector<std::pair<std::string, engine::Argument>>;
    static engine::Task<bool> CheckDependencies();     // with the next frame: whether the phone has what it needs
    static engine::Task<std::string> AppInstanceId();  // likewise: the id of this install there
    static void EnableCollection();
    static void LogEvent(const std::string& name, const Parameters& parameters);
    static void SetUserProperty(const std::string& name, const std::string& value);
    static void SetUserId(const std::string& id) { SetUserProperty("user_id", id); }
};

// The attribution service, which knows the campaign that led to the install (`phone.campaign`).
struct AttributionKit {
    using Values = std::vector<std::pair<std::string, std::string>>;
    using Callback = std::function<void(const std::string&)>;
    static constexpr const char* kVersion = "1.0.0";
    static void Initialize(const std::string& devKey, const std::string& appId);
    // One of the two is called with the next frame: the conversion data as JSON, or why there is none.
    static void Start(Callback onConversionData, Callback onFailure);
    static void SendEvent(const std::string& name, const Values& values);
    static std::string InstallId();
};

// Keys that would be attached to a crash report.
struct CrashReporter {
    static void SetCustomKey(const std::string& key, const std::string& value);
};

// The service that counts installs.
struct InstallTracker {
    static void Create(const std::string& account, const std::string& secret);
    static void FireEvent(const std::string& name);
};

// The phone's advertising id (`phone.advertisingId`), with the next frame; empty when the player has withheld it.
engine::Task<std::string> RequestAdvertisingId();

}  // namespace platform
