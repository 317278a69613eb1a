/*
 * Fills the result screen's offer row from a predicted order and reports the visit when the row
 * goes away. OnEnabled shows the default group first and then asks OrvixAnalytics, whose callback
 * marks the player as in the test and runs SetupItem again. Taps on the video and leaderboard
 * offers gather in clickedItems_, and OnDisabled sends them together with the names of the offers
 * shown. isInTest_ gates both that report and the refresh after a ranking sync.
 */
#include "game/analytics/prediction/GroupBtnOrvixControll.h"

#include "engine/base/text/Text.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Button.h"
#include "game/ads/AdHelper.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/player/GlobalService.h"
#include "game/rewards/shop/UseCurrencyWithConfig.h"
#include "game/social/friends/LevelRankingService.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/views/SV_Root.h"

namespace game {
namespace {

// The names of the offers in analytics, by their position in the model's answer.
constexpr const char* kItemNames[] = {"is_FB_login_all", "", "is_VideoAds_Show", "is_Battle_Mode_play",
                                      "is_LeadboardSong_click"};

}  // namespace

void GroupBtnOrvixControll::OnEnabled() {
    clickedItems_.clear();
    Listen(MessageBusType::FinishSyncLevelRanking, {this, &GroupBtnOrvixControll::SyncLevelCompleted});
    isInTest_ = false;
    SetupItem(std::nullopt);
    // The callback does not come for a player outside the test, so the default state has to be in
    // place before this call. It may also bring an empty order: the default group then stays, but
    // the visit is still reported.
    OrvixAnalytics::Instance().GetData([this](const OrvixAnalytics::Order& order) {
        isInTest_ = true;
        SetupItem(order);
        RefreshLevelRanking();
    });
}

void GroupBtnOrvixControll::OnDisabled() {
    if (isInTest_) LogEventWhenLeft();
    StopListening();
}

void GroupBtnOrvixControll::SetupItem(const OrvixAnalytics::Order& order) {
    cacheListIndex_ = order;
    top3ItemName_.clear();
    if (group) group->SetActive(order.has_value());
    if (groupOld) groupOld->SetActive(!order);
    for (const auto& item : lstItemBtn) {
        if (item) item->SetActive(false);
    }
    if (!order) return;
    for (const auto& slot : lstPos) slot->SetActive(false);
    for (const int stored : *order) {
        // The slot is the number of offers placed so far, so a skipped offer leaves no gap: for
        // the order 2, 3, 4 without the diamond offer, 3 goes to place 0 and 4 to place 1. A
        // negative position becomes a huge unsigned number and ends the loop just like one past
        // the lists.
        const auto position = static_cast<std::size_t>(stored), slot = top3ItemName_.size();
        if (slot == lstPos.size() || position >= std::min(lstItemBtn.size(), std::size(kItemNames))) break;
        const bool paysDiamonds = stored == OrvixAnalytics::kVideoIndex;
        if (!lstItemBtn[position] || (paysDiamonds && UseCurrencyWithConfig::IsRemoveCurrency())) continue;
        lstPos[slot]->SetActive(true);
        lstItemBtn[position]->SetParent(lstPos[slot].Get(), engine::Pose::KeepLocal);
        lstItemBtn[position]->SetActive(true);
        top3ItemName_.emplace_back(kItemNames[position]);
    }
}

void GroupBtnOrvixControll::SyncLevelCompleted(const Message&) {
    if (isInTest_ && !GlobalService::Instance().IsChallengeMode()) RefreshLevelRanking();
}

void GroupBtnOrvixControll::RefreshLevelRanking() const {
    if (levelRankBtn) levelRankBtn->SetEnabled(true);
    const SongPtr song = GlobalService::Instance().CurrentSongPlay();
    // Ranks count from 0, and -1 stands for none. Rank 0 gets text 163 and the number 1, rank 4
    // gets text 139 and the number 5.
    const int rank = song ? LevelRankingService::Instance().GetRankMeBySong(song->GetCorrectSongId()) : -1;
    if (rankTag) rankTag->SetActive(rank >= 0);
    if (lbLevelRanking) lbLevelRanking->SetText(LocalizationData::Get(rank == 0 ? "163" : "139"));
    if (lbRanking) lbRanking->SetText(std::to_string(rank + 1));
}

void GroupBtnOrvixControll::ShowSignIn() const { SV_Root::Instance().LoadScreen(PopupID::UserProfilerPopup, true); }

void GroupBtnOrvixControll::ShowVideoReward() {
    clickedItems_.emplace_back(kItemNames[OrvixAnalytics::kVideoIndex]);
    AdHelper::ShowRewardedVideoAds(TypeReward::Ruby, "ResultScene", "diamond_result");
}

void GroupBtnOrvixControll::ShowLeaderBoard() {
    clickedItems_.emplace_back(kItemNames[OrvixAnalytics::Leadboard_INDEX]);
    SV_Root::Instance().LoadScreen(PopupID::LeaderboardPopup, GlobalService::Instance().CurrentSongPlay());
}

void GroupBtnOrvixControll::LogEventWhenLeft() const {
    std::vector<std::string> shown = top3ItemName_, positions;
    // Padding with empty names keeps the three reads below in range when fewer offers were shown.
    shown.resize(3);
    // These are the positions as they were received, including offers that SetupItem left out.
    for (const int position : cacheListIndex_.value_or(std::vector<int>()))
        positions.push_back(std::to_string(position));
    AnalyticsHelper::LogPairs("result_screen_item",
                              {{"item_1", shown[0]},
                               {"item_2", shown[1]},
                               {"item_3", shown[2]},
                               {"clicked_item", clickedItems_.empty() ? "no_click" : engine::Join(clickedItems_, ",")},
                               {"orvix_predicted_probs", engine::Join(positions, ",")}});
}

}  // namespace game
