/*
 * Holds activity totals as plain integers, next to two enums that label diamond income and
 * spending by reason. The inline ad loggers and the three setters all go through Count, which gets
 * the counter by reference together with the amount to change it by. The totals build up between
 * calls of LogDataForTovAnalytic, and Reset puts the whole record back to its initial state.
 */
#pragma once
#include "engine/base/types/Type.h"

namespace game {

// Where diamonds came from.
enum class RubyReceiveType : int {
    From_LevelUp = 1,
    // Has no ruby_from_ counter of its own below, unlike the other reasons.
    From_Rewarded = 2,
    From_Quest = 3,
    From_Online = 4,
    From_Login_Facebook = 5,
    From_First_Time = 6,
    From_Daily_Reward = 7,
    From_Video_Rewarded = 8,
    From_Challenge = 9,
    From_Other = 10,
};
// What diamonds were spent for.
enum class RubySpendType : int { To_Purchase_Song = 0, To_Add_Life = 1, To_Continue_Game = 2, To_Other = 3 };

// Adds up what the player receives, spends and watches, until the sums are logged.
struct LogActionModel {
    int ruby_receive = 0;
    int ruby_from_levelup = 0, ruby_from_login_facebook = 0, ruby_from_first_time = 0, ruby_from_daily = 0;
    int ruby_from_quest = 0, ruby_from_video_rewarded = 0, ruby_from_online = 0, ruby_from_challenge = 0;
    int ruby_from_other = 0;
    int coin_receive = 0, coin_spent = 0;
    int spent = 0, spent_for_song = 0, spent_for_continue = 0, spent_for_life = 0, spent_for_other = 0;
    int click_ads = 0, video_ads = 0, fullScreen_ads = 0;
    int play_time = 0, total_star = 0, count_invite = 0;
    std::vector<std::string> list_song_name_purchased_today;
    bool is_need_save = false, is_need_sync = false;

    void LogReceiveCoin(int amount);
    void LogCoinSpent(int amount);
    void LogReceiveRuby(int amount, RubyReceiveType type);
    void LogSpentRuby(int amount, RubySpendType type);
    void LogVideoReward() { Count(video_ads, 1); }
    void LogUserClickAdsInstead() { Count(click_ads, 1); }
    void LogUserShowFullScreenAds() { Count(fullScreen_ads, 1); }
    // Passes the gap between the new total and the stored one, not the total itself: with 40
    // stored and 100 given, the amount is 60. The next two setters work the same way.
    void SetPlayTime(int seconds) { Count(play_time, seconds - play_time); }
    void SetTotalStar(int stars) { Count(total_star, stars - total_star); }
    void SetCountInvite(int invitations) { Count(count_invite, invitations - count_invite); }
    void AddPremiumSongPurchased(const std::string& songName);  // once a day
    // Assigns a fresh record, so the song list and both flags are cleared along with the sums.
    void Reset() { *this = {}; }
    void LogDataForTovAnalytic();  // logs one event for each sum, and begins to count anew

    // Repeats the data members by name, so a field added above is not part of this list until it
    // is added here too.
    DESCRIBED(LogActionModel, ruby_receive, ruby_from_levelup, ruby_from_login_facebook, ruby_from_first_time,
              ruby_from_daily, ruby_from_quest, ruby_from_video_rewarded, ruby_from_online, ruby_from_challenge,
              ruby_from_other, coin_receive, coin_spent, spent, spent_for_song, spent_for_continue, spent_for_life,
              spent_for_other, click_ads, video_ads, fullScreen_ads, play_time, total_star, count_invite,
              list_song_name_purchased_today, is_need_save, is_need_sync)

private:
    void Count(int& counter, int amount);
};

}  // namespace game
