/*
 * Fetches the leaders of one challenge and puts them into a fixed set of rows. The challenge is
 * the one whose key stands in ChallengeListView::keyChallenge; the load runs when the popup is
 * enabled and again at each LogedIntoServer message. It hides the rows and shows the loading sign,
 * waits for the reply, and ends with filled rows or with messWaiting, unless the key has changed
 * by then.
 */
#include "game/legacy/menus/challenge/DailyLeaderBoardPopup.h"

#include "engine/ui/Label.h"
#include "game/home/HomeHelpers.h"
#include "game/kit/logging/LogV2.h"
#include "game/legacy/menus/challenge/ChallengeListView.h"
#include "game/social/ParseCloudClient.h"
#include "game/social/friends/RankingEntry.h"
#include "game/social/friends/RankingRow.h"
#include "game/ui/LocalizationData.h"

namespace game {
namespace {

struct LeadersRequest {
    std::vector<std::string> challengeTypes;
    DESCRIBED(LeadersRequest, challengeTypes)
};
struct Leader {
    std::string fbUsername, facebook_id, fbAvatar;
    int score = 0;
    DESCRIBED(Leader, fbUsername, facebook_id, fbAvatar, score)
};
struct Leaders {
    std::vector<Leader> beginner, skilled, master;
    std::string leftDay;  // "DAYS-HOURS"
    DESCRIBED(Leaders, beginner, skilled, master, leftDay)

    const std::vector<Leader>& Of(std::string_view challenge) const {
        // A name other than the first two gives the master list, "normal" included.
        return challenge == "beginner" ? beginner : challenge == "skilled" ? skilled : master;
    }
};

}  // namespace

void DailyLeaderBoardPopup::OnEnabled() {
    SVView::OnEnabled();
    messages_.Add(MessageBusType::LogedIntoServer, {*this, [this](const Message&) { HandleLeaderBoard(); }});
    HandleLeaderBoard();
}

engine::Task<> DailyLeaderBoardPopup::HandleLeaderBoard() {
    for (const auto& row : listTopRank) row->Owner().SetActive(false);
    ShowIfSet(loadingAnm, true);
    ShowIfSet(messWaiting, false);
    std::string& asked = ChallengeListView::keyChallenge();
    // With no challenge chosen yet, the default is written back to the shared key, so that the
    // comparison after the wait finds the same one.
    if (asked.empty()) asked = ChallengeListView::KeyOf(GAME_PLAY_MODE::CHALLENGE_BEGINNER);
    // A copy, because `asked` refers to the shared key, which may change during the wait.
    const std::string challenge = asked;
    const CloudResultData reply = co_await ParseCloudClient::Instance().CallCloudFunctionAsync(
        "GetChallengeLeader", engine::WriteJson(LeadersRequest{{challenge}}));
    if (challenge != ChallengeListView::keyChallenge()) co_return;  // another one was opened meanwhile
    ShowIfSet(loadingAnm, false);
    const auto leaders = reply.code == 0 ? reply.As<Leaders>() : nullptr;
    if (!leaders || leaders->Of(challenge).empty()) {
        LogV2::Log("There is no leaderboard of " + challenge);
        ShowIfSet(messWaiting, true);
        co_return;
    }
    // "2-5" puts 2 into {0} and 5 into {1}. Without a dash the title keeps the text it has.
    if (const std::size_t dash = leaders->leftDay.find('-'); dash != std::string::npos) {
        lblTitle->text = LocalizationData::Fill(
            "201", {{"{0}", leaders->leftDay.substr(0, dash)}, {"{1}", leaders->leftDay.substr(dash + 1)}});
    }
    const std::vector<Leader>& top = leaders->Of(challenge);
    // With 3 leaders and 10 rows, the last 7 rows stay hidden, as the start of the load left them.
    // Leaders beyond the last row are dropped.
    for (std::size_t i = 0; i < std::min(top.size(), listTopRank.size()); ++i) {
        listTopRank[i]->Owner().SetActive(true);
        RankingEntry entry;
        entry.id = top[i].facebook_id;
        entry.name = top[i].fbUsername;
        entry.picture = top[i].fbAvatar;
        // The rank is the place in the reply, which is not sorted here, so equal scores get
        // different ranks.
        entry.rank = static_cast<int>(i) + 1;
        entry.value = top[i].score;
        listTopRank[i]->Show(entry);
    }
}

}  // namespace game
