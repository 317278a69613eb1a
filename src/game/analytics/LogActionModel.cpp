/*
 * Keeps running sums of coins and rubies received and spent, and reports them. Each Log method
 * adds to a total, and the ruby methods also add to a counter for the source or purpose, which
 * KindOf finds in a table. Many actions are logged at once as well. LogDataForTovAnalytic later
 * walks the sums in the order of two other tables, logs those above zero and resets the model. A
 * new source or purpose thus needs a counter, a row in the table of kinds and a row in the table
 * of sums.
 */
#include "game/analytics/LogActionModel.h"

#include "game/analytics/AnalyticsHelper.h"
#include "game/player/PlayerDataService.h"
#include "game/player/log/LogActionService.h"

namespace game {
namespace {

using Counter = int LogActionModel::*;

int PlayerLevel() { return PlayerDataService::Instance().GetPlayerData().Level(); }

// One kind of action. It is logged at once as `event`; without one it only adds to the sums.
struct Kind {
    // Kept as a plain int so that receive and spend types can share this struct. Their numbers may
    // overlap, which is why each has its own table.
    int type;
    // A pointer to a member, so the constant tables can name a counter without having a model. It
    // is applied with this->* when the amount is added.
    Counter counter;
    const char* event;
};
constexpr Kind kSources[] = {
    {static_cast<int>(RubyReceiveType::From_LevelUp), &LogActionModel::ruby_from_levelup, nullptr},
    {static_cast<int>(RubyReceiveType::From_Quest), &LogActionModel::ruby_from_quest, "ruby_receive_quest_2"},
    {static_cast<int>(RubyReceiveType::From_Online), &LogActionModel::ruby_from_online, "ruby_receive_online_2"},
    {static_cast<int>(RubyReceiveType::From_Login_Facebook), &LogActionModel::ruby_from_login_facebook,
     "ruby_receive_login_2"},
    {static_cast<int>(RubyReceiveType::From_First_Time), &LogActionModel::ruby_from_first_time,
     "ruby_receive_firsttime_2"},
    {static_cast<int>(RubyReceiveType::From_Daily_Reward), &LogActionModel::ruby_from_daily,
     "ruby_receive_firsttime_2"},
    {static_cast<int>(RubyReceiveType::From_Video_Rewarded), &LogActionModel::ruby_from_video_rewarded,
     "ruby_receive_video_2"},
    {static_cast<int>(RubyReceiveType::From_Challenge), &LogActionModel::ruby_from_challenge,
     "ruby_receive_challenge_2"},
};
constexpr Kind kPurposes[] = {
    {static_cast<int>(RubySpendType::To_Purchase_Song), &LogActionModel::spent_for_song, "ruby_spent_purchasesong_2"},
    {static_cast<int>(RubySpendType::To_Continue_Game), &LogActionModel::spent_for_continue, "ruby_spent_continue_2"},
    {static_cast<int>(RubySpendType::To_Add_Life), &LogActionModel::spent_for_life, "ruby_spent_life_2"},
};

template <std::size_t count>
Kind KindOf(const Kind (&kinds)[count], int type, Counter otherwise) {
    const auto* found = std::ranges::find(kinds, type, &Kind::type);
    return found == std::end(kinds) ? Kind{type, otherwise, nullptr} : *found;
}

void Tell(const char* event, int amount) {
    // The event's name is also the key of its amount: 30 coins spent are logged as "coin_spent_2"
    // with "coin_spent_2" set to 30, next to the player's level. A null event is skipped.
    if (event) AnalyticsHelper::LogAnalyticDic(event, {{event, amount}, {"level", PlayerLevel()}});
}

// The attribution events have one name for many sums, and the content type tells them apart.
void Attribute(const char* event, const char* contentType, int quantity) {
    AnalyticsHelper::LogAFAnalyticDic(event, {{"af_content_type", contentType}, {"af_quantity", quantity}});
}

// The sums, in the order in which they are logged.
struct Sum {
    Counter counter;
    const char* name;
};
constexpr Sum kReceived[] = {
    {&LogActionModel::ruby_from_levelup, "ruby_from_levelup"},
    {&LogActionModel::ruby_from_daily, "ruby_from_daily"},
    {&LogActionModel::ruby_from_login_facebook, "ruby_from_login_facebook"},
    {&LogActionModel::ruby_from_first_time, "ruby_from_first_time"},
    {&LogActionModel::ruby_from_quest, "ruby_from_quest"},
    {&LogActionModel::ruby_from_challenge, "ruby_from_challenge"},
    {&LogActionModel::ruby_from_online, "ruby_from_online"},
    {&LogActionModel::ruby_from_video_rewarded, "ruby_from_video_rewarded"},
    {&LogActionModel::ruby_from_other, "ruby_from_other"},
};
constexpr Sum kSpent[] = {
    {&LogActionModel::spent_for_song, "spent_for_song"},
    {&LogActionModel::spent_for_continue, "spent_for_continue"},
    {&LogActionModel::spent_for_life, "spent_for_life"},
    {&LogActionModel::spent_for_other, "spent_for_other"},
};

}  // namespace

// Changes to the sums by the Log methods go through here, so that the model is marked for saving
// and syncing. An amount of zero leaves the marks as they are.
void LogActionModel::Count(int& counter, int amount) {
    if (amount == 0) return;
    counter += amount;
    is_need_save = is_need_sync = true;
}

void LogActionModel::LogReceiveCoin(int amount) {
    // Coins have no sources to tell apart, so only the total grows and no event is logged.
    if (amount >= 1) Count(coin_receive, amount);
}
void LogActionModel::LogCoinSpent(int amount) {
    if (amount < 1) return;
    Count(coin_spent, amount);
    Tell("coin_spent_2", amount);
}
void LogActionModel::LogReceiveRuby(int amount, RubyReceiveType type) {
    if (amount < 1) return;
    // For 5 rubies from a quest, ruby_receive and ruby_from_quest both grow by 5, and
    // "ruby_receive_quest_2" is logged with 5. Rubies from a level-up add to their counters in the
    // same way but log no event of their own.
    const Kind kind = KindOf(kSources, static_cast<int>(type), &LogActionModel::ruby_from_other);
    Count(ruby_receive, amount);
    Tell(kind.event, amount);
    if (type == RubyReceiveType::From_Video_Rewarded) AnalyticsHelper::LogEventPer2Times("ruby_receive_video_2_2");
    Count(this->*kind.counter, amount);
}
void LogActionModel::LogSpentRuby(int amount, RubySpendType type) {
    if (amount < 1) return;
    // Works like the receiving side, with the total in spent and the share in the counter of the
    // purpose.
    const Kind kind = KindOf(kPurposes, static_cast<int>(type), &LogActionModel::spent_for_other);
    Count(spent, amount);
    Tell(kind.event, amount);
    Count(this->*kind.counter, amount);
}

void LogActionModel::AddPremiumSongPurchased(const std::string& songName) {
    std::vector<std::string>& names = list_song_name_purchased_today;
    // A song bought again is not listed twice.
    if (std::ranges::find(names, songName) == names.end()) names.push_back(songName);
    is_need_save = is_need_sync = true;
}

void LogActionModel::LogDataForTovAnalytic() {
    const auto report = [this](std::span<const Sum> sums, const char* attributionEvent) {
        for (const Sum& sum : sums) {
            const int amount = this->*sum.counter;
            if (amount < 1) continue;
            // A sum of 12 in ruby_from_quest is logged as "ruby_from_quest_new" with 12. The
            // attribution service gets the same sum under its plain name, without the suffix.
            const std::string event = std::string(sum.name) + "_new";
            AnalyticsHelper::LogNormalAnalytic(event, event, amount);
            if (sum.counter == &LogActionModel::ruby_from_video_rewarded)
                AnalyticsHelper::LogEventPer2Times(event + "_2");
            Attribute(attributionEvent, sum.name, amount);
        }
    };
    // The total goes out under the same attribution event as its parts below, so adding up all
    // quantities of that event would count each ruby twice.
    if (ruby_receive > 0) Attribute("af_ruby_receive", "ruby_receive", ruby_receive);
    report(kReceived, "af_ruby_receive");
    report(kSpent, "af_ruby_spent");
    if (coin_spent > 0) Tell("coin_spent", coin_spent);
    // Read before Reset, so that the choice to save rests on the state the model had before it was
    // cleared.
    const bool wasChanged = is_need_save;
    // Has to come after the last sum has been logged, since the report reads the counters
    // directly.
    Reset();
    if (wasChanged) LogActionService::Instance().ForceSave();
}

}  // namespace game
