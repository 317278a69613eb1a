/*
 * Turns sessions, profiles, events, user records and attributions into request strings and sends
 * them one after another. Emitted events gather in memory until the threshold, the timer or a
 * pause makes one request of them. Enqueue adds each request to the queue and saves it to a file,
 * and ProcessConnectionQueue starts the sending loop unless one is running. Sessions begin in
 * Resume and end in Suspend; neither acts before OnFirstFrame, which reads back the last run's
 * session and starts the timer.
 */
#include "game/sdk/inhouse/TovAnalyticsManager.h"

#include <fmt/format.h>

#include <nlohmann/json.hpp>

#include "engine/base/DateTime.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "engine/files/DataFolder.h"
#include "engine/host/Device.h"
#include "engine/web/HostMap.h"
#include "engine/web/WebRequest.h"
#include "game/config/app/GameInfo.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/GdkLogger.h"
#include "game/sdk/SystemLanguage.h"
#include "game/sdk/database/SQLiteTables.h"

namespace game {
namespace {

using engine::Json;
using engine::TheDataFolder;

constexpr const char* kQueueFile = "TovAnalytics_Queue.dat";
constexpr const char* kSessionFile = "TovAnalytics_Session.dat";
constexpr std::string_view kAttribution = "at/", kFirstField = "app_key=";
constexpr double kBeforeRetry = 5, kBetweenRequests = 0.2;  // seconds
constexpr float kTimeout = 60;

double Now() { return engine::DateTime::UtcNow().UnixSeconds(); }
std::int64_t Whole(double seconds) { return static_cast<std::int64_t>(seconds); }
bool IsOnline() { return engine::TheDevice().network != engine::Network::None; }

std::string Ascii(const Json& json) { return json.dump(-1, ' ', true, Json::error_handler_t::replace); }
Json ObjectOf(const TovAnalyticsManager::Texts& texts) {
    Json object = Json::object();
    for (const auto& [key, value] : texts) object[key] = value;
    return object;
}

std::string Metrics() {
    const engine::Device& device = engine::TheDevice();
    return Ascii({{"_device", "Android"},
                  {"_os", "Android"},
                  {"_os_version", TovAnalyticsManager::OSVersionOf(device.system)},
                  {"_density", TovAnalyticsManager::DensityOf(device.dpi)},
                  {"_resolution", fmt::format("{}x{}", device.width, device.height)},
                  {"_locale", SystemLanguage::Current().name},
                  {"_app_version", Singleton::GameInfo().Version}});
}

std::vector<std::string> LinesOf(const char* file) {
    return engine::Split(TheDataFolder().Read(file).value_or(""), "\n", engine::EmptyParts::Drop);
}

// The queue file holds one request a line, and their escaped values contain no blanks or control
// characters. A line that has some did not come from here intact.
bool IsRequest(const std::string& line) {
    const auto isPrintable = [](char c) { return c > ' ' && c <= '~'; };
    return (line.starts_with(kFirstField) || line.starts_with(kAttribution)) && std::ranges::all_of(line, isPrintable);
}

// For the log: "app_key=abc&device_id=1" becomes "app_key=****&device_id=1". Without an '&', find
// gives npos, and the min keeps substr from throwing.
std::string WithoutKey(const std::string& request) {
    if (!request.starts_with(kFirstField)) return request;
    return "app_key=****" + request.substr(std::min(request.find('&'), request.size()));
}

}  // namespace

std::string TovAnalyticsManager::DensityOf(float dpi) {
    // Upper bounds, inclusive and ascending: 160 is MDPI, 161 is HDPI and 420 is XXHDPI.
    constexpr std::pair<float, const char*> kBuckets[] = {
        {120, "LDPI"}, {160, "MDPI"}, {240, "HDPI"}, {320, "XHDPI"}, {480, "XXHDPI"}};
    for (const auto& [most, name] : kBuckets) {
        if (dpi <= most) return name;
    }
    return "XXXHDPI";
}

std::string TovAnalyticsManager::OSVersionOf(std::string_view description) {
    const std::vector<std::string> words = engine::Split(description, " ");
    for (const auto& [system, marker] : {std::pair{"Mac", "X"}, {"Android", "OS"}, {"Windows", "Windows"}}) {
        if (description.find(system) == description.npos) continue;
        const auto before = std::ranges::find(words, marker);
        // The version is the word after the marker, as 13 follows OS. A marker that is absent or
        // the last word gives "unknown"; a system not in the list gives "0".
        return words.end() - before > 1 ? before[1] : "unknown";
    }
    return "0";
}

void TovAnalyticsManager::Set(std::string appHost, std::string appKey, int updateInterval, int eventSendThreshold,
                              int queueLimit, int maxRetries) {
    // A new host also applies to requests already queued, since it is put in front on sending. A
    // new key does not, as it is written into each request when that is made.
    AppHost = std::move(appHost);
    AppKey = std::move(appKey);
    UpdateInterval = updateInterval;
    EventSendThreshold = eventSendThreshold;
    QueueLimit = queueLimit;
    MaxRetries = maxRetries;
}

// --- sessions

void TovAnalyticsManager::OnFirstFrame() {
    if (const std::vector<std::string> lines = LinesOf(kSessionFile); lines.size() >= 2) {
        const auto time = [](const std::string& text) {
            // Text that is no number, NaN, negative or huge times count as 0, because Whole casts
            // to an integer and that is undefined for values out of range.
            const double seconds = engine::ParseNumber<double>(text).value_or(0);
            return seconds >= 0 && seconds < 1e12 ? seconds : 0;
        };
        session_ = {time(lines[0]), time(lines[1]), lines.size() > 2 ? lines[2] : ""};
    }
    SQLiteTableUserProperties::InsertOrUpdateIfExist({"platform", "Android"});
    SQLiteTableUserProperties::InsertOrUpdateIfExist({"app_version", Singleton::GameInfo().Version});
    // Has to come before Resume, which otherwise returns at once. isSuspended_ starts as true so
    // that this first call begins a session.
    isRunning_ = true;
    Resume();
    Start(RunTimer());
}

void TovAnalyticsManager::Resume() {
    if (!isRunning_ || !std::exchange(isSuspended_, false) || !Enabled) return;
    // Sessions of a second or less are not reported: 100.0 to 100.6 is dropped. The one at hand
    // has to be queued before session_ is overwritten below.
    if (session_.end - session_.start > 1) {
        Enqueue(Request("session", {{"_start", Whole(session_.start)}, {"_end", Whole(session_.end)}}) +
                "&sdk_version=1.0&metrics=" + engine::EscapeUrl(session_.metrics));
        TheDataFolder().Delete(kSessionFile);  // or a kill would have it reported again
    }
    session_ = {Now(), 0, Metrics()};
    ProcessConnectionQueue();
}

void TovAnalyticsManager::Suspend() {
    if (!isRunning_ || std::exchange(isSuspended_, true)) return;
    // Events live only in memory, and a paused app may be killed, so they are moved to the saved
    // queue now, however few they are.
    FlushEvents(0);
    session_.end = Now();
    // While the client is off no session begins, and one from 1970 until now must not be reported later.
    if (Enabled)
        TheDataFolder().Write(kSessionFile,
                              fmt::format("{}\n{}\n{}\n", session_.start, session_.end, session_.metrics));
}

engine::Routine TovAnalyticsManager::RunTimer() {
    while (true) {
        // An interval of 60 gives a quarter of 15: 30 seconds of waiting, a flush, then 15 more,
        // so a round takes 45 seconds. The max keeps intervals below 4 from looping without a
        // pause. The interval is read anew each round.
        const int quarter = std::max(UpdateInterval / 4, 1);
        co_await engine::Seconds(2 * quarter);
        FlushEvents(0);
        ProcessConnectionQueue();
        co_await engine::Seconds(quarter);
    }
}

// --- what is reported

std::string TovAnalyticsManager::Request(const char* field, const Json& value) const {
    // app_key has to stay the first field, since IsRequest and WithoutKey recognise a request by
    // it. The timestamp is that of making the request, not of sending it.
    return fmt::format("app_key={}&device_id={}&timestamp={}&{}={}", engine::EscapeUrl(AppKey),
                       engine::EscapeUrl(engine::TheDevice().id), Whole(Now()), field, engine::EscapeUrl(Ascii(value)));
}

void TovAnalyticsManager::SendProfile(const std::string& name, const Texts& customFields) {
    Json profile{{"name", name}};
    // A custom field called "name" overwrites the name given above.
    profile.update(ObjectOf(customFields));
    Instance().Enqueue(Instance().Request("user_details", profile));
    Instance().ProcessConnectionQueue();
}

void TovAnalyticsManager::Emit(const std::string& key, std::int64_t count, std::optional<double> sum,
                               const Texts& segmentation) {
    TovAnalyticsManager& client = Instance();
    if (!client.Enabled) return;
    Json event{{"key", key}, {"count", count}, {"timestamp", Whole(Now())}};
    // Without a sum the field is left out, whereas the default argument sends 0.0.
    if (sum) event["sum"] = *sum;
    if (!segmentation.empty()) event["segmentation"] = ObjectOf(segmentation);
    client.events_.push_back(std::make_shared<Json>(std::move(event)));
    client.FlushEvents(client.EventSendThreshold);
    client.ProcessConnectionQueue();
}

void TovAnalyticsManager::FlushEvents(int threshold) {
    // The check for empty also holds at threshold 0, so the timer does not queue empty lists. At
    // threshold 10 the tenth event triggers the request.
    if (events_.empty() || std::ssize(events_) < threshold) return;
    Json all = Json::array();
    // events_ is emptied before Enqueue decides, so with a full queue these events are gone.
    for (const auto& event : std::exchange(events_, {})) all.push_back(*event);
    Enqueue(Request("events", all));
}

void TovAnalyticsManager::RecordUser(const Json& data, const std::vector<std::string>& increasingFields,
                                     const Texts& segmentation) {
    const Json record{{"data", data}, {"segmentation", ObjectOf(segmentation)}, {"increasingFields", increasingFields}};
    TovAnalyticsManager& client = Instance();
    if (!client.Enabled) return;
    client.Log("Log Event:RecordUserData, param->" + Ascii(data));
    client.Enqueue(client.Request("record", record));
    client.ProcessConnectionQueue();
}

void TovAnalyticsManager::Attribute(const std::string& campaignId) {
    // This request carries neither key nor device and goes into the path, as host/at/id, not into
    // the query.
    Enqueue(std::string(kAttribution) + engine::EscapeUrl(campaignId));
    ProcessConnectionQueue();
}

// --- the queue

// After a restart the newest request comes first.
std::deque<std::string>& TovAnalyticsManager::Queue() {
    if (queue_) return *queue_;
    std::vector<std::string> lines = LinesOf(kQueueFile);
    // One bad line is enough to set the whole file aside and start with an empty queue.
    if (!std::ranges::all_of(lines, IsRequest)) {
        TheDataFolder().SetAside(kQueueFile);
        lines.clear();
    }
    // With the lines a, b, c and a limit of 2 the queue becomes c, b: the oldest are cut off.
    return queue_.emplace(lines.rbegin(), lines.rbegin() + std::min<std::ptrdiff_t>(std::ssize(lines), QueueLimit));
}

void TovAnalyticsManager::Enqueue(std::string request) {
    if (!Enabled || std::ssize(Queue()) >= QueueLimit) return;
    Queue().push_back(std::move(request));
    SaveQueue();
}

void TovAnalyticsManager::SaveQueue() {
    std::string text;
    for (const std::string& request : Queue()) text += request + "\n";
    if (text.empty()) TheDataFolder().Delete(kQueueFile);
    else TheDataFolder().Write(kQueueFile, std::move(text));
}

void TovAnalyticsManager::ProcessConnectionQueue() {
    // The exchange has to come last. If the flag were set while the queue is empty, no loop would
    // run to clear it, and nothing would be sent any more.
    if (Enabled && !Queue().empty() && !std::exchange(isProcessing_, true)) SendRequests();
}

engine::Task<> TovAnalyticsManager::SendRequests() {
    Log("Start send requests");
    for (int retries = 0; !Queue().empty();) {
        co_await engine::Until(&IsOnline);  // a flight must not use up a request's attempts
        // A copy, because the queue can grow during the waits below. Enqueue only appends, so the
        // front is still this request when it is popped.
        const std::string head = Queue().front(), joint = head.starts_with(kAttribution) ? "/" : "/i?";
        Log("Request started: <" + AppHost + joint + engine::UnescapeUrl(WithoutKey(head)) + ">");
        const auto request = engine::WebRequest::Get(AppHost + joint + head);
        request->SetTimeout(kTimeout);
        co_await request->Send();

        // With MaxRetries at 5 a request gets six attempts, five seconds apart, and is then
        // dropped so that it does not block those behind it.
        if (request->Succeeded() || retries >= MaxRetries) {
            Log(request->Succeeded() ? "Request successful: <" + request->Text() + ">"
                                     : fmt::format("Request failed after {} retries", retries));
            // Removed only after the answer, so a request under way when the app is killed is sent
            // again in the next run.
            Queue().pop_front();
            SaveQueue();
            retries = 0;
            if (Queue().empty()) continue;
            Log("Wait 0.2 sec before exit");
            co_await engine::Seconds(kBetweenRequests);
        } else {
            Log("Request failed: " + request->Error() + "; Wait 5 seconds before try again");
            co_await engine::Seconds(kBeforeRetry);
            ++retries;
        }
    }
    // Nothing is awaited between finding the queue empty and this line, so no request can slip in
    // that would find the flag still set and be left lying.
    isProcessing_ = false;
    Log("End send requests");
}

void TovAnalyticsManager::Log(const std::string& text) const {
    if (LoggingEnabled) GdkLogger::Log("TovAnalytics", text);
}

}  // namespace game
