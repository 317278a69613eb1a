/*
 * Answers analytics and attribution calls from facts about the device and notes most of them in
 * the journal. Answers that a real service would give later go through the main queue, so a caller
 * has its task, or has returned from Start, before the answer arrives. Event lines are put
 * together only while the journal is on.
 */
#include "platform/analytics/AnalyticsKits.h"

#include "engine/base/DateTime.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/json/Json.h"
#include "engine/host/Device.h"
#include "engine/host/Journal.h"
#include "engine/time/MainQueue.h"

namespace platform {
namespace {

using engine::TheDevice;
using engine::TheJournal;

// Hands out a task that is still open and completes it from the main queue. The closure holds its
// own copies of source and answer, because both locals are gone by the time it runs.
template <class T>
engine::Task<T> WithNextFrame(T answer) {
    engine::TaskSource<T> source;
    engine::TheMainQueue().Post([source, answer] { source.Complete(answer); });
    return source.Task();
}

// Builds the JSON that Start passes on. A campaign "spring" gives af_status "Non-organic" and
// campaign "spring"; without one, af_status is "Organic" and af_message takes the place of the
// campaign entry.
std::string ConversionData() {
    const std::string& campaign = TheDevice().campaign;
    engine::OrderedMap<std::string, std::string> data{
        {"af_status", campaign.empty() ? "Organic" : "Non-organic"},
        {"install_time", engine::DateTime::UtcNow().ToText("yyyy-MM-dd HH:mm:ss")}};
    if (campaign.empty()) data["af_message"] = "organic install";
    else data["campaign"] = campaign;
    return engine::WriteJson(data);
}

}  // namespace

engine::Task<bool> AnalyticsKit::CheckDependencies() { return WithNextFrame(TheDevice().storeServices); }
engine::Task<std::string> AnalyticsKit::AppInstanceId() { return WithNextFrame("instance-" + TheDevice().id); }
void AnalyticsKit::EnableCollection() { TheJournal().Note("sent", "collection is on"); }
void AnalyticsKit::LogEvent(const std::string& name, const Parameters& parameters) {
    if (!TheJournal().On()) return;
    std::string members;
    for (const auto& [key, value] : parameters) {
        const bool isText = value.is == engine::Argument::Is::Text;
        // Only the first member goes without a leading comma, and only texts get quotes: a text a
        // and a number 5 give "k":"a","n":5.
        members += (members.empty() ? "\"" : ",\"") + key + "\":" + (isText ? '"' + value.text + '"' : value.Text());
    }
    TheJournal().Note("sent", name + " {" + members + "}");
}
void AnalyticsKit::SetUserProperty(const std::string& name, const std::string& value) {
    if (TheJournal().On()) TheJournal().Note("property", name + "=" + value);
}

void AttributionKit::Initialize(const std::string&, const std::string& appId) {
    TheJournal().Note("campaign", "set up for " + appId);
}
void AttributionKit::Start(Callback onConversionData, Callback onFailure) {
    TheJournal().Note("campaign", "started");
    engine::TheMainQueue().Post([onConversionData, onFailure] {
        // The network is looked at when the queue runs this, not when Start is called, so a change
        // in between counts. Exactly one of the two callbacks is called.
        if (TheDevice().network == engine::Network::None) onFailure("no network");
        else onConversionData(ConversionData());
    });
}
void AttributionKit::SendEvent(const std::string& name, const Values& values) {
    if (!TheJournal().On()) return;
    std::string line = name;
    // An event "buy" with price 5 and item 7 becomes "buy price:5 item:7".
    for (const auto& [key, value] : values) line += " " + key + ":" + value;
    TheJournal().Note("campaign", line);
}
std::string AttributionKit::InstallId() { return "install-" + TheDevice().id; }

void CrashReporter::SetCustomKey(const std::string& key, const std::string& value) {
    if (TheJournal().On()) TheJournal().Note("crash", key + ": " + value);
}

void InstallTracker::Create(const std::string& account, const std::string&) {
    TheJournal().Note("install", "tracked for " + account);
}
void InstallTracker::FireEvent(const std::string& name) { TheJournal().Note("install", name); }

engine::Task<std::string> RequestAdvertisingId() {
    TheJournal().Note("phone", "advertising id asked for");
    return WithNextFrame(TheDevice().advertisingId);
}

}  // namespace platform
