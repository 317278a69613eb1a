/*
 * Passes named events and user properties to the analytics kit and writes the events to a local
 * table. The constructor starts a coroutine that waits for the dependency check or a deadline and
 * then runs DoInit, which sets init and replays the queued property changes. LogNormalDic and
 * LogNormal filter names through Whitelist, LogNormalInt does not, and the three meet in
 * SendAndStore. Property changes go through WhenReady, which runs them at once when init is set
 * and queues them before that.
 */
#include "game/analytics/MyFireBaseAnalytic.h"

#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "engine/time/Task.h"
#include "game/analytics/AnalyticsValues.h"
#include "game/config/remote/FireBaseConfigManager.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/PlayerDataService.h"
#include "game/sdk/SDKLogger.h"
#include "game/sdk/database/SQLiteTableEvent.h"
#include "platform/analytics/AnalyticsKits.h"

namespace game {
namespace {

using engine::ThePreferences;
using platform::AnalyticsKit;

// Added to TheClock().time to form the deadline. Once that has passed, initialization goes ahead
// even if the check has not succeeded.
constexpr float kPatience = 30;  // seconds of frame time
constexpr std::size_t kMaxQueuedEvents = 100;
// Shared by Count, which raises these preferences, and SetStartProperties, which tests them for
// zero, so both must use the same keys.
constexpr const char *kStarts = "FrB_CACHE_PLAY_START", *kEnds = "FrB_CACHE_PLAY_END";

// clang-format off
constexpr const char* kAdmitted[] = {
    "enter_experiment", "first_open", "user_engagement", "ad_impression", "ad_impression_tov", "fullads_request",
    "fullads_show_ready", "fullads_request_success", "videoads_show_ready", "bannerads_imp", "fullads_finish",
    "fullads_show", "bannerads_show", "bannerads_ready", "videoads_show", "videoads_finish", "bannerads_request",
    "videoads_show_notready", "fullads_click", "fullads_request_failed", "videoads_click",
    "bannerads_request_success", "bannerads_request_failed", "bannerads_click", "fullads_show_failed",
    "videoads_show_failed", "fullads_show_notready", "openads_request", "openads_request_failed",
    "openads_request_success", "openads_show_ready", "openads_show_notready", "openads_show", "openads_show_failed",
    "openads_finish", "openads_click", "After Splash Screen", "Loading Start", "Loading End", "New User",
    "Game Start", "FN After Splash Screen", "FN Loading Start", "FN Loading End", "FN New User", "FN Game Start",
    "FN Start Onboarding", "FN End Onboarding", "FN Tutorial Play Click", "FN Tutorial Start",
    "FN Tutorial_tap_successfully", "FN Song End Tutorial", "FN_next_song_after_tutorial", "song_fail",
    "song_revive_impression", "song_revive_impression_free", "song_click", "song_card_click", "song_ap",
    "song_start", "song_result", "me_start", "me_result", "song_revive", "song_unlock", "song_end",
    "song_endless_mode", "song_endless_mode_impression", "song_fail_option_click", "song_preview", "theme_unlock",
    "theme_preview", "theme_shop_item_click", "leaderboard_impression", "leaderboard_engagement",
    "profile_impression", "profile_engagement", "reward_view", "click", "impression", "get_midi_start",
    "get_midi_success_zrm", "get_midi_success_s3", "get_midi_fail_zrm", "get_midi_fail_s3", "get_mp3_start",
    "get_mp3_success_zrm", "get_mp3_success_s3", "get_mp3_fail_zrm", "get_mp3_fail_s3", "parse_midi_start",
    "parse_midi_success", "parse_midi_fail", "Open scene", "loading_result", "FN_loading_result", "app_launch_time",
    "open_game_error", "FN_open_game_error", "popup_rating", "igpopup_imp", "fullads_img_show", "fullads_img_click",
    "fullads_img_finish", "fullads_img_request", "fullads_img_request_failed", "fullads_img_request_success",
    "fullads_img_show_failed", "fullads_img_show_notready", "search", "request_impression", "request_submit",
    "dis_newvideo_view", "dis_album_view", "dis_tab_view", "dis_icon_click", "screen_view", "reward_unlock",
    "weekly_challenge_open", "check_songlist_ota", "songlist_ota_load_start", "songlist_ota_load_end",
    "check_song_metadata_ota", "song_metadata_ota_load_start", "song_metadata_ota_load_end", "check_album_ota",
    "album_ota_load_start", "album_ota_load_end", "screen", "button_click", "banner_click", "rating_impression",
    "fs_rw_showed_10", "ads_showed_10", "click_quick_action", "loading_song_result_fail",
    "multi_diff_popup_impression", "multi_diff_popup_click", "avatar_home_click", "avatar_profile_click",
    "avatar_shop_click", "avatar_shop_save", "avatar_shop_unlock", "song_spam_note_click", "song_spam_note_finish",
    "theme_loading_fail", "theme_loading_success", "load_songlist_fallback", "song_revive_click",
    "currency_balance_changed", "currency_pu_impression", "currency_pu_click", "af_info", "tutorial_loading_fail",
};
// clang-format on

engine::Task<> LogStatus(engine::Task<bool> check) {
    const bool isAvailable = co_await check;
    SDKLogger::ShowLog("FirebaseSDK", {isAvailable ? "status: Available" : "status: Unavailable"});
}

// The callback is taken by value because the coroutine goes on after the constructor's temporary
// is gone; a reference would dangle after the first suspension.
engine::Task<> WaitForService(std::function<void()> ready) {
    const engine::Task<bool> check = AnalyticsKit::CheckDependencies();
    // Not awaited, so writing the status line does not hold up the wait below.
    LogStatus(check);
    const double end = engine::TheClock().time + kPatience;
    // Done is tested first, so Result is read from a finished check. A check that ends with false
    // does not end the wait: the condition then holds when the deadline is reached, and ready
    // still runs.
    co_await engine::Until([check, end] { return (check.Done() && check.Result()) || engine::TheClock().time >= end; });
    ready();
}

}  // namespace

// The list is copied into a set that can grow later. The callback holds a bare pointer to this
// object, which therefore has to live until the wait is over.
MyFireBaseAnalytic::MyFireBaseAnalytic() : Whitelist(std::begin(kAdmitted), std::end(kAdmitted)) {
    WaitForService([this] { DoInit(); });
}

// Works in either order with DoInit: before init the flag alone is kept and DoInit acts on it,
// afterwards the configuration starts right here.
void MyFireBaseAnalytic::StartRemoteConfiguration() {
    startsConfiguration_ = true;
    if (init) FireBaseConfigManager::Instance().InitializeFirebase();
}

void MyFireBaseAnalytic::DoInit() {
    if (startsConfiguration_) FireBaseConfigManager::Instance().InitializeFirebase();
    AnalyticsKit::EnableCollection();
    // Must be set before the replay. SetStartProperties reaches WhenReady again through
    // SegmentUserType, and with init still false that change would go back into the queue instead
    // of being applied.
    init = true;
    // The queue is moved out first, so the loop walks its own list whatever the actions do to
    // queuedEvents_.
    const auto queued = std::exchange(queuedEvents_, {});
    for (const auto& action : queued) {
        // An action that throws a standard exception is logged and the remaining ones still run.
        try {
            action();
        } catch (const std::exception& error) { LogV2::LogException(error); }
    }
    // The count includes actions that threw. LogNormalInt is used because this name is not in
    // kAdmitted and the other two loggers would refuse it.
    if (!queued.empty()) LogNormalInt("Send_Queued_Events", "count", static_cast<int>(queued.size()));
}

// --- events

void MyFireBaseAnalytic::LogNormalDic(const std::string& event, AnalyticsParameters parameters) {
    // Names are compared as the caller wrote them, before blanks become underscores, so the set
    // has to hold "Open scene" and not "Open_scene". Step events pass by prefix: "loading_step_3"
    // needs no entry of its own.
    if (!Whitelist.contains(event) && !event.starts_with("FN_loading_step") && !event.starts_with("loading_step"))
        return;
    // Runs before anything is sent or stored, so an event with an empty value leaves no trace but
    // the exception. A name refused above returns without this check.
    for (const auto& [key, value] : parameters) {
        if (!value) throw std::invalid_argument("the parameter " + key + " of the event " + event + " has no value");
    }
    SendAndStore(event, std::move(parameters));
}

void MyFireBaseAnalytic::LogNormal(const std::string& event, const std::string& key, const std::string& value,
                                   const std::string& key2, const std::string& value2) {
    if (!Whitelist.contains(event)) return;
    // An incomplete first pair does not stop the event: it goes out without parameters, and the
    // second pair is ignored even if it is filled.
    if (key.empty() || value.empty()) return SendAndStore(event, std::nullopt);
    AnalyticsParameters parameters{{key, value}};
    if (!key2.empty() && !value2.empty()) parameters[key2] = value2;
    SendAndStore(event, std::move(parameters));
}

void MyFireBaseAnalytic::LogNormalInt(const std::string& event, const std::string& key, int value) {
    // An empty key drops the value too. As -100 marks a missing value, a real reading of -100
    // cannot be reported through here.
    if (value == -100 || key.empty()) SendAndStore(event, std::nullopt);
    else SendAndStore(event, AnalyticsParameters{{key, value}});
}

void MyFireBaseAnalytic::SendAndStore(const std::string& event, std::optional<AnalyticsParameters> parameters) const {
    const std::string name = ValidateFirebaseName(event);
    // The typed list is built for the kit alone. The table below gets the parameters as they were
    // passed in, with their keys unaltered and booleans not turned into text.
    if (init) {
        AnalyticsKit::Parameters typed;
        if (parameters) {
            typed.reserve(parameters->size());
            for (const auto& [key, value] : *parameters) {
                engine::Argument argument = TypedValue(value);
                // Booleans are sent as text; the other kinds go out as TypedValue returned them.
                if (argument.is == engine::Argument::Is::Bool) argument = TextOf(value);
                typed.emplace_back(ValidateFirebaseName(key), std::move(argument));
            }
        }
        AnalyticsKit::LogEvent(name, typed);
    }
    // Runs whether or not init is set. It moves the parameters away, so it has to stay after the
    // loop that reads them.
    SQLiteTableEvent::Insert(name, std::move(parameters));
}

std::string MyFireBaseAnalytic::ValidateFirebaseName(std::string_view name) {
    // Trimming comes first, or outer blanks would turn into underscores: " Open scene " becomes
    // "Open_scene". Other characters and the case of letters stay as they are.
    std::string valid = engine::Trim(name, " \t\r\n");
    std::ranges::replace_if(valid, [](char c) { return c == ' ' || c == '-'; }, '_');
    return valid;
}

// --- user properties

void MyFireBaseAnalytic::WhenReady(std::function<void()> action) {
    // When the queue already holds kMaxQueuedEvents actions, a further one is dropped.
    if (init) action();
    else if (queuedEvents_.size() < kMaxQueuedEvents) queuedEvents_.push_back(std::move(action));
}

void MyFireBaseAnalytic::SegmentProperties(const std::string& name, const std::string& value) {
    // Captures copies, since the caller's strings may be gone by the time a queued action runs.
    WhenReady([name, value] { AnalyticsKit::SetUserProperty(name, value); });
}

// The preference is read and raised inside the action, so early calls add up on replay: with 4
// stored, two queued calls set 5 and then 6. Until then nothing is counted. The lambda keeps the
// bare pointers, so callers must pass literals or constants that outlive the queue.
void MyFireBaseAnalytic::Count(const char* prefKey, const char* property) {
    WhenReady([prefKey, property] {
        const int count = ThePreferences().Int(prefKey) + 1;
        ThePreferences().SetInt(prefKey, count);
        AnalyticsKit::SetUserProperty(property, std::to_string(count));
    });
}
void MyFireBaseAnalytic::SegmentTimePlayStart() { Count(kStarts, "Songstart"); }
void MyFireBaseAnalytic::SegmentTimePlayEnd() { Count(kEnds, "Songend"); }

// Six digits: signed in, then plays alone, in battles and in challenges (nine at most), then two spare ones.
void MyFireBaseAnalytic::SegmentUserType() {
    // The text is built at the time of the call, even if sending it has to wait. Signed in with 12
    // plays alone, 3 battles and no challenge gives "1", "9", "3", "0" and the two spare zeros:
    // "193000".
    std::string type = PlayerDataService::Instance().GetPlayerData().facebook_id.empty() ? "0" : "1";
    for (const char* key : {"CACHE_COUNT_PLAY_SINGLE", "CACHE_COUNT_PLAY_MULTIPLAY", "CACHE_COUNT_PLAY_CHALLENGE"}) {
        // The clamp keeps each count to one digit, so the positions in the text do not shift.
        type += std::to_string(std::clamp(ThePreferences().Int(key), 0, 9));
    }
    SegmentProperties("utype", type + "00");
}

void MyFireBaseAnalytic::InitialSegmentInGame() {
    // The values are read when the action runs, not when it is queued, so they are those at the
    // time the service became ready.
    WhenReady([this] { SetStartProperties(); });
    Count("FrB_CACHE_TIME_OPEN", "Session");
}

void MyFireBaseAnalytic::SetStartProperties() {
    const engine::Preferences& preferences = ThePreferences();
    const PlayerDataModel& player = PlayerDataService::Instance().GetPlayerData();
    const auto set = [](const char* name, const engine::Any& value) {
        AnalyticsKit::SetUserProperty(name, TextOf(value));
    };
    // A preference with no text leaves the property untouched instead of overwriting it with an
    // empty one.
    const auto setIfKnown = [&](const char* name, const char* key) {
        if (const std::string text = preferences.Text(key); !text.empty()) set(name, text);
    };
    AnalyticsKit::SetUserId(player.device_id);
    set("lvl", player.Level());
    SegmentUserType();
    setIfKnown("Source", "REFERER_SOURCE");
    setIfKnown("Campaign", "REFERER_CAMPAIGN");
    // The same preference goes out under two names that differ in case; they are separate
    // properties.
    setIfKnown("campaign", "REFERER_CAMPAIGN");
    setIfKnown("campaign_id", "TRACKING_REFERER_CAMPAIGN_ID");
    set("SongBuy", player.song_buy.size());
    set("FAd", preferences.Int("INC_FULL_ADS"));
    set("RAd", preferences.Int("INC_VIDEO_ADS"));
    set("Rown", player.ruby);
    // Gives a player without any counted play a value of zero. From the first play on, Count sets
    // this property itself.
    if (preferences.Int(kStarts) == 0) set("Songstart", 0);
    if (preferences.Int(kEnds) == 0) set("Songend", 0);
    set("TotalTime", preferences.Float("INC_TIME_IN_GAME"));
    set("TimeSP", preferences.Float("INC_TIME_GAMEPLAY"));
    set("TimeMP", preferences.Float("INC_TIME_GAMEPLAY_MP"));
    set("UID", "");  // the phone's advertising id is not sent
    set("Rcol", player.rubies_achive);
    set("Cown", player.coin);
    set("Ccol", player.coin_achive);
    set("properties_appflyer_id_key", platform::AttributionKit::InstallId());
}

}  // namespace game
