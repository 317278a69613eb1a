#include "game/social/friends/RankingPanel.h"

#include "engine/ui/list/VirtualList.h"
#include "game/home/list/FilterTab.h"
#include "game/social/SocialHelpers.h"
#include "game/social/friends/LevelRankingService.h"
#include "game/social/friends/RankingRow.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/helpers/ObjectExtensions.h"

namespace game {
namespace {

using LocalizationData::Get;

// Puts the player's own row into a ranking that lacks it. Those below move down by one. A list that ends before the
// player's rank stays as it is.
void InsertAtRank(std::vector<RankingEntry>& rows, const RankingEntry& own) {
    if (own.rank < 1 || own.rank > std::ssize(rows) + 1) return;
    const auto place = rows.insert(rows.begin() + own.rank - 1, own);
    for (auto below = place + 1; below != rows.end(); ++below) ++below->rank;
}

}  // namespace

void RankingPanel::OnEnabled() {
    using enum MessageBusType;
    for (const MessageBusType type :
         {FinishSyncLevelRanking, FailSyncLevelRanking, FacebookLoginFailed, LogedIntoServer}) {
        messages_.Add(type, {*this, [this](const Message&) { Refresh(); }});
    }
    if (isLoadDue_) Refresh();
}

void RankingPanel::TabFriend() {
    LevelRankingService::Instance().RenewFriends();
    ChangeTab(LDTabType::FRIENDS);
}

void RankingPanel::ChangeTab(LDTabType tab) {
    tab_ = tab;
    for (int index = 0; const auto& marker : tabs) marker->SetActive(index++ == static_cast<int>(tab));
    if (loading_.run) loading_.End();
    isLoadDue_ = !Active();  // a view gets its data before it is shown
    if (!isLoadDue_) loading_ = Start(Load());
}

engine::Routine RankingPanel::Load() {
    const LevelRankingService& service = LevelRankingService::Instance();
    const bool isFriends = tab_ == LDTabType::FRIENDS, asksToSignIn = isFriends && !IsSignedIn();
    Show({});
    Say(lbMess, "");
    SetActiveIfNotNull(loginObj, asksToSignIn);
    SetActiveIfNotNull(loadingObj, !asksToSignIn);
    if (!isFriends) Show(co_await Everybody());
    else if (asksToSignIn) co_return;
    else if (service.IsSyncFinish()) Show(Friends());
    else if (service.IsFailSyncData()) Show({.rows = {}, .failure = "312"});
}

void RankingPanel::Show(Ranking ranking) {
    shown_ = std::move(ranking);
    if (const auto own = std::ranges::find_if(shown_.rows, &RankingEntry::IsOwn); own != shown_.rows.end()) {
        own->name = ShownName();  // the answer may be older than the player's name and level
        own->level = ShownLevel();
        shown_.own = *own;
    } else if (shown_.own) {
        InsertAtRank(shown_.rows, *shown_.own);
    }
    SetActiveIfNotNull(loadingObj, false);
    SetActiveIfNotNull(btnShare, shown_.own.has_value());
    Say(lbMess, shown_.failure ? Get(shown_.failure) : shown_.rows.empty() ? Get("126") : "");
    meRanking->Owner().SetActive(shown_.own.has_value());
    if (shown_.own) meRanking->Show(*shown_.own);
    engine::RectBox& list = engine::RectBox::Need(listView->Owner());
    const float room = shown_.own ? engine::RectBox::Need(meRanking->Owner()).OffsetMax().y : 0;
    list.SetOffsets({list.OffsetMin().x, room}, list.OffsetMax());
    listView->Show(static_cast<int>(shown_.rows.size()),
                   {*this, [this](engine::VirtualList& list, int index) {
                        engine::ListCell& cell = list.Take();
                        cell.Owner().Get<RankingRow>()->Show(shown_.rows.at(static_cast<std::size_t>(index)));
                        return &cell;
                    }});
}

// A player who is not among the rows comes after them.
void RankingPanel::ShareScreenshot() const {
    if (!shown_.own || shown_.rows.empty()) return SocialPost::Instance().ShowpopUpResultShare("404");
    ShareDataRepones share = NewShare(tab_);
    std::vector<RawDataUserShare> rows;
    for (const RankingEntry& entry : shown_.rows) rows.push_back(entry.ToShare(share.songName.has_value()));
    const auto own =
        static_cast<std::size_t>(std::ranges::find_if(shown_.rows, &RankingEntry::IsOwn) - shown_.rows.begin());
    if (own == rows.size()) rows.push_back(shown_.own->ToShare(share.songName.has_value()));
    share.TakeRowsAround(rows, own);
    if (tab_ == LDTabType::FRIENDS && !share.songName) share.totalFriends = static_cast<int>(rows.size());
    SocialPost::Instance().ShareScreenshot(std::move(share));
}

}  // namespace game
