// The path of every event, and the counters around it.
#include "game/analytics/AnalyticsHelper.h"

#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "engine/files/Resources.h"
#include "engine/host/Journal.h"
#include "game/analytics/AnalyticEventData.h"
#include "game/analytics/AnalyticsValues.h"
#include "game/analytics/FacadeState.h"
#include "game/analytics/MyFireBaseAnalytic.h"
#include "game/analytics/prediction/OrvixAnalytics.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/utilities/MainThread.h"
#include "game/player/PlayerDataService.h"
#include "platform/analytics/AnalyticsKits.h"

namespace game {
namespace {

using engine::ThePreferences;

void Note(const std::string& event, const AnalyticsParameters& parameters) {
    // Leaves before the line is built, so a journal that is off costs no text conversion.
    if (!engine::TheJournal().On()) return;
    std::string line = event;
    for (const auto& [name, value] : parameters) line += " " + name + "=" + TextOf(value);
    engine::TheJournal().Note("analytics", line);
}

void FanOut(const std::string& event, AnalyticsParameters parameters) {
    FacadeState& facade = TheFacade();
    // The two ids replace entries of the same name that the caller passed in.
    parameters["tov_device_id"] = ThePreferences().Text("tov_device_id");
    parameters["tov_id"] = ThePreferences().Text("TOV_ID_GENERATE_MAPPING");
    // Runs after the ids are added and before the shared copy is made, so anything it changes in
    // the parameters reaches the receivers below.
    facade.middleWarePipeline.Process(event, parameters);

    // One copy for all receivers: the sender takes it over with the next frame, when the others are done with it.
    const auto shared = std::make_shared<AnalyticsParameters>(std::move(parameters));
    if (facade.useFirebaseAnalytics) {
        MainThread::Do([event, shared] { MyFireBaseAnalytic::Instance().LogNormalDic(event, std::move(*shared)); });
        OrvixAnalytics::CountEvent(event, *shared);
    }
    AnalyticsHelper::LogAFAnalyticDic(event, *shared);
    // Listeners on the bus get the name alone, without the parameters.
    if (MessageBus::IsInstanceValid()) MessageBus::Announce({MessageBusType::AnalyticEvent, AnalyticEventData{event}});
}

// Lines of "standardized name, old name".
std::map<std::string, std::string> ReadOldEventNames() {
    std::map<std::string, std::string> names;
    const std::string table = engine::TheResources().Read("config/OldEvents", ".txt").value_or("");
    for (const std::string& line : engine::Split(table, "\n")) {
        const std::vector<std::string> parts = engine::Split(line, ",");
        // Lines that do not split into exactly two parts are skipped. If a standardized name
        // occurs twice, emplace keeps the first old name.
        if (parts.size() == 2) names.emplace(engine::Trim(parts[0]), engine::Trim(parts[1]));
    }
    return names;
}

}  // namespace

// Registered on construction, so the pipeline has it before FanOut can process an event.
FacadeState::FacadeState() { middleWarePipeline.Use(std::make_shared<SongAnalyticMiddleware>()); }

FacadeState& TheFacade() {
    static const engine::PerRun<FacadeState> state;
    return *state;
}

void AnalyticsHelper::LogAnalyticDic(Text event, AnalyticsParameters parameters) {
    // Written before FanOut adds the ids, so they do not appear in the journal line.
    Note(event, parameters);
    FanOut(event, std::move(parameters));
}
void AnalyticsHelper::LogNormalAnalyticMultipleKeyValue(Text event, AnalyticsParameters parameters) {
    LogAnalyticDic(event, std::move(parameters));
}

void AnalyticsHelper::LogPairs(Text event, AnalyticsParameters pairs) {
    // On another thread the whole call is queued with its own copies of the arguments. Such an
    // event passes through the queue twice: once to get here on the main thread, and once more for
    // FanOut below.
    if (!engine::MainQueue::OnMainThread()) return MainThread::Do([event, pairs] { LogPairs(event, pairs); });
    for (auto pair = pairs.begin(); pair != pairs.end();) {
        const auto& [key, value] = *pair++;
        if (key.empty() || !value) pairs.Remove(key);
    }
    // Comes after the cleaning, so the journal does not show the dropped entries.
    Note(event, pairs);
    MainThread::Do([event, pairs = std::move(pairs)]() mutable { FanOut(event, std::move(pairs)); });
}
void AnalyticsHelper::LogNormalAnalytic(Text event, Text key, engine::Any value) {
    LogPairs(event, {{key, std::move(value)}});
}
void AnalyticsHelper::DelayLog(Text event) {
    // One wait comes from this queueing and the second from the one inside LogPairs.
    MainThread::Do([event] { LogPairs(event); });
}
void AnalyticsHelper::LogOnlyDevMode(Text event, AnalyticsParameters pairs) {
    if (PlayerDataService::GetDevMode()) LogPairs(event, std::move(pairs));
}
void AnalyticsHelper::LogRegisteredEvents(Text event, AnalyticsParameters parameters) {
    Note(event, parameters);
    MyFireBaseAnalytic::Instance().LogNormalDic(event, std::move(parameters));
}

void AnalyticsHelper::LogStandardizedEvent(Text event, const Logger& oldName, const Logger& standardized) {
    const AnalyticsOptions option = ConfigManager::Instance().GameConfigsFrb().AnalyticOption();
    // OLD calls only the first logger and STANDARDIZED only the second; any other option calls
    // both. An empty logger is skipped. The old one receives the translated name, so it must not
    // translate it again.
    if (oldName && option != AnalyticsOptions::STANDARDIZED) oldName(ConvertToOldEventName(event));
    if (standardized && option != AnalyticsOptions::OLD) standardized(event);
}
std::string AnalyticsHelper::ConvertToOldEventName(Text event) {
    // The table is read and parsed again on every call. A name that is not in it is returned
    // unchanged.
    const auto names = ReadOldEventNames();
    const auto old = names.find(event);
    return old == names.end() ? event : old->second;
}

// --- counters

int AnalyticsHelper::GetAccumulatedCount(Text event, int defaultValue) {
    // The stored number is the one the next event will carry, not how many were logged, which is
    // why the default is 1.
    return ThePreferences().Int("accumulated_count_" + event, defaultValue);
}
void AnalyticsHelper::SetAccummulatedCount(Text event, int count) {
    ThePreferences().SetInt("accumulated_count_" + event, count);
    ThePreferences().Save();
}
// With nothing stored the first call returns 1 and stores 2, and the next returns 2 and stores 3.
// The new value is saved before the event is logged.
int AnalyticsHelper::NextCount(Text event) {
    const int count = GetAccumulatedCount(event);
    SetAccummulatedCount(event, count + 1);
    return count;
}
void AnalyticsHelper::LogNormal(Text event, AnalyticsParameters pairs) {
    // Replaces a count passed in by the caller, unlike LogEventWithAccummulatedUpdate, which keeps
    // it.
    pairs["accumulated_count"] = NextCount(event);
    LogPairs(event, std::move(pairs));
}
void AnalyticsHelper::LogAccumulatedCountOnce(Text event) {
    // LogNormal moves the counter to 2, so later calls do nothing. The counter is shared with the
    // other counted methods, so an event already logged through one of them is not logged here
    // either.
    if (GetAccumulatedCount(event) == 1) LogNormal(event);
}
void AnalyticsHelper::LogEventWithAccummulatedUpdate(Text event, AnalyticsParameters parameters) {
    // If the event brings its own count, the stored counter does not advance.
    if (!parameters.Has("accumulated_count")) parameters.Add("accumulated_count", NextCount(event));
    LogAnalyticDic(event, std::move(parameters));
}
void AnalyticsHelper::LogEventWithNumber(Text event, Text prefKey, std::span<const int> milestones,
                                         AnalyticsParameters pairs) {
    if (event.empty() || prefKey.empty()) return;
    const int count = ThePreferences().Int(prefKey, 1);
    // With milestones 9 and 12 and the event "song_revive", the ninth call reads 9, logs
    // "song_revive_9" and stores 10. The counter advances on every call, whether or not it logs.
    if (std::ranges::count(milestones, count) > 0) LogPairs(event + "_" + std::to_string(count), std::move(pairs));
    ThePreferences().SetInt(prefKey, count + 1);
    ThePreferences().Save();
}
void AnalyticsHelper::LogEventPer2Times(Text event) {
    const std::string key = event + "_count";
    const int count = ThePreferences().Int(key);
    // Only an odd stored count logs: 1 logs the event and becomes 2, then 2 passes silently and
    // becomes 3.
    if (count % 2 != 0) LogPairs(event);
    ThePreferences().SetInt(key, count + 1);
    ThePreferences().Save();
}

// --- single receivers

void AnalyticsHelper::LogAFAnalyticDic(Text event, const AnalyticsParameters& parameters) {
    const FacadeState& facade = TheFacade();
    if (!facade.userAppsFlyer) return;
    // Without an allow list every event passes this check. These three returns affect the
    // attribution service alone; the other receivers in FanOut still get the event.
    if (facade.attributionAllowList && !facade.attributionAllowList->IsEventValid(event)) return;
    if (!ConfigManager::Instance().GameConfigsFrb().ENABLE_APPFLYER) return;
    platform::AttributionKit::Values values;
    // This service gets every value as text, numbers and booleans included.
    for (const auto& [key, value] : parameters) values.emplace_back(key, TextOf(value));
    platform::AttributionKit::SendEvent(event, values);
}
void AnalyticsHelper::SetCrashlyticsKey(Text key, Text value) { platform::CrashReporter::SetCustomKey(key, value); }

// This and the next two accessors return references into the one facade state, so a change made by
// one caller is seen by all others.
AnalyticsSongPlayType& AnalyticsHelper::SongPlayType() { return TheFacade().songPlayType; }
AnalyticsSongEngagementParamBuilder& AnalyticsHelper::SongEngagementParamBuilder() {
    return TheFacade().songEngagement;
}
std::deque<std::string>& AnalyticsHelper::UploadLocalContent() { return TheFacade().uploadLocalContent; }

}  // namespace game
