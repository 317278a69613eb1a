/*
 * Counts a test player's events and play time in one record, sends it to the prediction model and
 * turns the scores that come back into an order of offers. Record loads the counters once and
 * keeps them in record_; CountEvent and LogEngagement raise them after a warm-up of one day, and
 * Save writes them to disk. SendData stores the resulting order as text in the preferences, where
 * GetData finds it on a later call. The player's test option decides whether that order, a fixed
 * random one or a fresh random one is used.
 */
#include "game/analytics/prediction/OrvixAnalytics.h"

#include "engine/base/json/Json.h"
#include "engine/base/math/Numbers.h"
#include "engine/base/math/Random.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "engine/files/DataFolder.h"
#include "engine/files/Preferences.h"
#include "game/analytics/AnalyticsValues.h"
#include "game/analytics/MyFireBaseAnalytic.h"
#include "game/analytics/prediction/AswPOST.h"
#include "game/config/abtest/AbtestController.h"
#include "game/kit/logging/LogV2.h"

namespace game {

// The part of the model's answer that the game reads.
struct OrvixServerData {
    // The nesting follows the answer's own shape, outputs, then output, then the list floatVal, so
    // these names have to match its keys.
    struct Output {
        std::vector<float> floatVal;
        DESCRIBED(Output, floatVal)
    };
    struct Outputs {
        Output output;
        DESCRIBED(Outputs, output)
    };
    Outputs outputs;
    DESCRIBED(OrvixServerData, outputs)
};

namespace {

using engine::ThePreferences;
using Order = OrvixAnalytics::Order;

constexpr std::string_view kTag = "orvix";
constexpr const char* kFile = "ORVIX_DATA_LOCAL";
constexpr const char* kEngagement = "sum_engagement_time_sec";
constexpr const char *kModelOrder = "ORVIX_CACHE_LIST", *kFixedOrder = "ORVIX_GROUP_2_DATA";
constexpr std::int64_t kWarmUp = 24 * 3600;  // seconds

// The events that the model wants counted, in its order. The field of each is called "count_" and the event's name.
// clang-format off
constexpr const char* kCountedEvents[] = {
    "coin_spent_2", "VideoAds_Finish", "Battle_Mode_Win", "Battle_Mode_Lose", "MP_Custom_finish",
    "MP_Custom_Joinroom", "MP_Onboarding_Showpopup", "MP_Onboarding_Showpopup_Yes", "MP_Play_Click",
    "MP_Player_Battle", "MP_Player_Leave_Room", "Song_start", "FullAds_Click", "FullAds_Show", "Cecullar_User",
    "Wifi_User", "Challenge_beginer", "Challenge_skilled", "Challenge_share_Click", "Challenge_share_Shared",
    "Christmasbox_Click", "Continue_By_RewardVideo", "Continue_UseDiamond", "Continue_Game", "ContinuePopup_show",
    "DailyAdsPopUp_Show", "DailyAdsPopUp_Click", "Dailyreward_show", "Dailyreward_claim", "EventBox_Click",
    "FB_Invite_Friend_Click", "FB_Invite_Friend_Click_setting", "Fb_Invite_Success_setting",
    "Free_open_treasure_hunt", "friendchallenge_sent", "FriendLeaderboard_share_Click",
    "FriendLeaderboard_share_Shared", "FriendsongLeaderboard_share_Click", "FriendsongLeaderboard_share_Shared",
    "GACHA_BUY_KEY", "Gacha_Openby_key", "Gacha_watch_video", "GlobalLeaderboard_share_Click",
    "GlobalLeaderboard_share_Shared", "GlobalsongLeaderboard_share_Click", "GlobalsongLeaderboard_share_Shared",
    "Leadboard_click", "LevelReward_Claim", "LevelReward_Seen", "notification_dismiss", "notification_foreground",
    "notification_open", "notification_receive", "User_Deny_PN", "Online_share_Click", "Online_share_Shared",
    "OnRoomKickout", "Quest_Claimed", "RankUp_share_Click", "RankUp_share_Shared", "RateBtnClick",
    "Result_share_Click", "Result_share_Shared", "Setting_Click", "Tutorial_Setting", "tutorial_start",
    "Coin_exchange_Diamond_large", "Coin_exchange_Diamond_medium", "Coin_exchange_Diamond_small",
    "Coin_exchange_Life_large", "Coin_exchange_Life_medium", "Coin_exchange_Life_small", "Favorite_chose",
};
// clang-format on

int Option() { return AbtestController::Instance().GetOptionAb("AB_ORVIX_GROUP"); }

std::vector<int> FirstThree() {
    return {OrvixAnalytics::FB_LOGIN_INDEX, OrvixAnalytics::kVideoIndex, OrvixAnalytics::kBattleIndex};
}

std::vector<int> RandomOrder() {
    std::vector<int> order = FirstThree();
    engine::TheRandom().Shuffle(order);
    return order;
}

std::string ToText(const std::vector<int>& order, std::string_view separator) {
    std::vector<std::string> parts;
    for (const int position : order) parts.push_back(std::to_string(position));
    return engine::Join(parts, separator);
}

// One part that is not a number voids the whole list, so a caller gets a complete order or
// nothing. The separator has to be the one that ToText wrote with: "_" for the model's order, "-"
// for the fixed one.
Order FromText(const std::string& text, std::string_view separator) {
    std::vector<int> order;
    for (const std::string& part : engine::Split(text, separator)) {
        const auto position = engine::ParseNumber<int>(part);
        if (!position) return std::nullopt;
        order.push_back(*position);
    }
    return order.empty() ? std::nullopt : Order(order);
}

}  // namespace

OrvixAnalytics::OrvixModel* OrvixAnalytics::Record() {
    if (Option() < 0) return nullptr;
    if (record_) return &*record_;
    OrvixModel saved;
    const std::optional<std::string> text = engine::TheDataFolder().Read(kFile);
    if (text && !engine::ReadJson(saved, *text).empty()) {
        // A file that cannot be parsed is moved out of the way, and whatever was read from it
        // before the error is dropped, so the counters start from 0.
        engine::TheDataFolder().SetAside(kFile);
        saved.clear();
    }
    // The fields come from the fixed list and not from the file: a saved field that is no longer
    // listed disappears, and a listed one that was never saved starts at 0. The model therefore
    // gets the same set of fields from each player.
    record_ = OrvixModel{{"is_LikeFanpage", 0}, {kEngagement, 0}};
    for (const char* event : kCountedEvents) record_->Add(std::string("count_") + event, 0);
    for (auto& [field, value] : *record_) value = saved.Or(field, 0);
    return &*record_;
}

bool OrvixAnalytics::isOrvixEnable() {
    if (!Record()) return false;
    constexpr const char* kFirstCheck = "TIME_LEFT_FOR_ORVIX";
    const auto now = static_cast<std::int64_t>(engine::DateTime::UtcNow().UnixSeconds());
    // Read as unsigned, so that it serves beyond the year 2038.
    const auto first = static_cast<std::uint32_t>(ThePreferences().Int(kFirstCheck));
    // With a first check at second 1000000 the answer turns true at 1086400. A first check that
    // lies in the future means that the clock was set back since, and the day then starts anew.
    if (ThePreferences().Has(kFirstCheck) && first <= now) return now - first >= kWarmUp;
    ThePreferences().SetInt(kFirstCheck, static_cast<int>(now));  // also when the clock was ahead then
    return false;
}

void OrvixAnalytics::CountEvent(const std::string& event, const AnalyticsParameters& parameters) {
    if (Option() < 0 || !Instance().isOrvixEnable()) return;
    std::string key = MyFireBaseAnalytic::ValidateFirebaseName(event);
    const engine::Any* package = parameters.Find("Package");
    // The package becomes part of the name because each size has a counter of its own:
    // Coin_exchange_Diamond with the package "large" counts in count_Coin_exchange_Diamond_large.
    if (package && (key == "Coin_exchange_Diamond" || key == "Coin_exchange_Life")) key += "_" + TextOf(*package);
    OrvixModel& record = *Instance().Record();
    // Fields without the prefix, such as is_LikeFanpage, are matched by their plain name first. An
    // event that fits neither form is ignored.
    int* count = record.Has(key) ? record.Find(key) : record.Find("count_" + key);
    if (!count) return;
    *count = engine::SaturatingAdd(*count, 1);
    LogV2::Log(kTag, "ORVIX:: increase " + key + " " + std::to_string(*count));
}

void OrvixAnalytics::SetBattleModePlay() { ThePreferences().SetInt("ORVIX_IS_BATTLE_MODE_PLAY", 1); }
void OrvixAnalytics::SetLeadboardSong_click() { ThePreferences().SetInt("ORVIX_IS_LEADERBOARD_SONG_CLICK", 1); }

void OrvixAnalytics::LogEngagement() {
    if (!isOrvixEnable()) return;
    const engine::DateTime now = engine::DateTime::UtcNow();
    // Moving timeStart_ to now in the same step keeps a span from being counted twice when Save
    // and SendData follow each other. A call 90 seconds after the last one adds 90; a clock that
    // was set back adds 0.
    const int seconds = std::max(engine::Truncate32((now - std::exchange(timeStart_, now)).TotalSeconds()), 0);
    // record_ is filled here, because isOrvixEnable has gone through Record and returns true only
    // when that gave a record.
    record_->At(kEngagement) = engine::SaturatingAdd(record_->At(kEngagement), seconds);
}

void OrvixAnalytics::Save() {
    if (!Record()) return;
    LogEngagement();
    std::string text = engine::WriteJson(*record_);
    LogV2::Log(kTag, "Save " + text);
    engine::TheDataFolder().Write(kFile, std::move(text));
}

engine::Task<> OrvixAnalytics::SendData() {
    if (!Record()) co_return;
    LogEngagement();
    const std::string question = engine::WriteJson(*record_);
    LogV2::Log(kTag, " SendData to server " + question);
    // The question is already written out as text, so events counted during the wait do not change
    // it. If the request or the parsing fails, the order stored earlier stays in use.
    const std::optional<std::string> text = co_await AswPOST::SendAmasonS3Request(question);
    OrvixServerData answer;
    if (!text || !engine::ReadJson(answer, *text).empty()) co_return;
    LogV2::Log(kTag, " OnCompleteGetDataAws data " + *text);
    ThePreferences().SetText("ORVIX_DATA_SERVER", *text);
    if (const Order order = GetIndexTop3(answer.outputs.output.floatVal))
        ThePreferences().SetText(kModelOrder, ToText(*order, "_"));
    ThePreferences().Save();
}

Order OrvixAnalytics::GetIndexTop3(const std::vector<float>& scores) {
    // The highest position read below is 4, so at least five scores are needed.
    if (scores.size() <= Leadboard_INDEX) return std::nullopt;
    std::vector<int> order = FirstThree();
    // The ranking replaces sign-in when its score is equal or higher. Scores of 0.2, 0.9, 0.5, 0.1
    // and 0.4 give the candidates 2, 3, 4, which sort to 2, 4, 3; the 0.9 at position 1 belongs to
    // no offer and is not looked at.
    if (scores[FB_LOGIN_INDEX] <= scores[Leadboard_INDEX]) order = {kVideoIndex, kBattleIndex, Leadboard_INDEX};
    std::ranges::stable_sort(order, std::greater(),
                             [&](int position) { return scores[static_cast<std::size_t>(position)]; });
    return order;
}

// The first call draws an order and stores it, for example as "3-0-2", and later calls read it
// back. Stored text that is damaged or too short gives the plain order 0, 2, 3, which is not
// written over it.
Order OrvixAnalytics::FixedOrder() {
    if (ThePreferences().Text(kFixedOrder).empty()) {
        ThePreferences().SetText(kFixedOrder, ToText(RandomOrder(), "-"));
        ThePreferences().Save();
    }
    const Order stored = FromText(ThePreferences().Text(kFixedOrder), "-");
    if (stored && stored->size() >= 3) return stored;
    LogV2::Log(kTag, stored ? "listOrvixDataStr null or empty" : "TryParse listOrvixDataStr error");
    return FirstThree();
}

void OrvixAnalytics::GetData(const std::function<void(const Order&)>& callback) {
    const int option = Option();
    if (option < 0) return;
    // isOrvixEnable is called for option 3 too, so its first check is noted even though the result
    // does not hold that option back.
    if (!isOrvixEnable() && option != 3) return callback(std::nullopt);
    if (option == 0) {
        // The task is not awaited: the order read on the next line is normally the one from an
        // earlier answer. Before the first usable answer there is none, and the callback gets an
        // empty order.
        SendData();
        callback(FromText(ThePreferences().Text(kModelOrder), "_"));
    } else if (option <= 3) {
        callback(option == 1 ? FixedOrder() : RandomOrder());
    }
}

}  // namespace game
