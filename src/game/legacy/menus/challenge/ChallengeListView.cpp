/*
 * Shows the kept best scores of the challenges and brings them in line with the backend. OnEnabled
 * draws the kept records first, then starts two independent requests, one for the player's scores
 * and one for the world's; each stores its result and draws the rows again. The two
 * ChallengeBestScore records are the state they share, and ShowScores takes its numbers from them
 * alone.
 */
#include "game/legacy/menus/challenge/ChallengeListView.h"

#include "game/analytics/AnalyticsHelper.h"
#include "game/kit/logging/LogV2.h"
#include "game/legacy/menus/challenge/ChallengeItemView_UI.h"
#include "game/player/PlayerDataModel.h"
#include "game/player/records/ChallengeBestScore.h"
#include "game/social/ParseCloudClient.h"
#include "game/social/SocialHelpers.h"

namespace game {
namespace {

// The order counts: KeyOf uses the mode's number as a place in this list, so the first entry
// belongs to the mode with the value 1.
const std::vector<std::string> kChallenges{"beginner", "skilled", "master"};

struct ScoresRequest {
    std::string device_id, facebook_id;
    std::vector<std::string> challengeTypes;
    DESCRIBED(ScoresRequest, device_id, facebook_id, challengeTypes)
};

struct NewScore {
    std::string device_id, facebook_id, fbUsername, challengeType;
    int score = 0;
    DESCRIBED(NewScore, device_id, facebook_id, fbUsername, challengeType, score)
};

struct WorldScore {
    int score = 0;
    DESCRIBED(WorldScore, score)
};

// One list for each key in kChallenges. LoadWorldScores reads the first entry of a list and passes
// over the rest.
struct WorldScores {
    std::vector<WorldScore> beginner, skilled, master;
    DESCRIBED(WorldScores, beginner, skilled, master)
};

}  // namespace

std::string ChallengeListView::KeyOf(GAME_PLAY_MODE mode) {
    // Mode 1 gives place 0, "beginner", and mode 3 gives "master". Mode 0 wraps around to the
    // largest size_t, so it fails the check below just as mode 4 does, and both give "normal".
    const auto place = static_cast<std::size_t>(mode) - 1;
    return place < kChallenges.size() ? kChallenges[place] : "normal";
}

std::string& ChallengeListView::keyChallenge() {
    // Handed out by reference because callers also write it: a challenge item before it opens the
    // popup, and the popup itself when the key is still empty.
    static engine::PerRun<std::string> key;
    return *key;
}

void ChallengeListView::OnEnabled() {
    ShowScores();
    LoadMyScores();
    LoadWorldScores();
}

void ChallengeListView::ShowScores() const {
    const auto mine = ChallengeBestScore::Kept(ChallengeBestScore::kMine),
               worlds = ChallengeBestScore::Kept(ChallengeBestScore::kWorlds);
    for (const auto& item : listItemData) {
        item->SetYouBestScore(mine.GetBestScoreByType(item->itemMode));
        item->SetWordBestScore(worlds.GetBestScoreByType(item->itemMode));
    }
}

// A kept score that is better than the backend's was not sent yet: it goes up now.
engine::Task<> ChallengeListView::LoadMyScores() {
    const CloudResultData reply = co_await ParseCloudClient::Instance().CallCloudFunctionAsync(
        "GetMyScore", engine::WriteJson(ScoresRequest{TheProfile().device_id, TheProfile().facebook_id, kChallenges}));
    // A failed call or a null result leaves the kept record and the labels as they are.
    const auto known = reply.code == 0 ? reply.As<ChallengeBestScore>() : nullptr;
    if (!known) co_return LogV2::LogError("GetMyScore error");
    // Read after the reply, so that a score kept during the wait is compared too.
    const auto mine = ChallengeBestScore::Kept(ChallengeBestScore::kMine);
    // `known` begins with the backend's scores and takes over better kept ones: with 300 there and
    // 450 kept, 450 is written into it and posted. A mode without a row is not compared, and the
    // backend's number replaces its kept one.
    for (const auto& item : listItemData) {
        const int score = mine.GetBestScoreByType(item->itemMode);
        if (!known->IsNewBestScore(item->itemMode, score)) continue;
        known->SetScoreByType(item->itemMode, score);
        // Not awaited, and the reply is not looked at. If the post is lost, the kept score is
        // still the better one and goes up again when the list is next enabled.
        PostScore(item->itemMode, score);
    }
    known->Keep(ChallengeBestScore::kMine);
    ShowScores();
}

engine::Task<> ChallengeListView::LoadWorldScores() {
    const CloudResultData reply = co_await ParseCloudClient::Instance().CallCloudFunctionAsync(
        "GetWordBestScore", engine::WriteJson(ScoresRequest{"", "", kChallenges}));
    const auto scores = reply.code == 0 ? reply.As<WorldScores>() : nullptr;
    if (!scores) co_return LogV2::LogError("GetWordBestScore");
    // Starts from the kept record, so a challenge whose list comes back empty keeps its earlier
    // number.
    auto best = ChallengeBestScore::Kept(ChallengeBestScore::kWorlds);
    if (!scores->beginner.empty()) best.beginner = scores->beginner.front().score;
    if (!scores->skilled.empty()) best.skilled = scores->skilled.front().score;
    if (!scores->master.empty()) best.master = scores->master.front().score;
    best.Keep(ChallengeBestScore::kWorlds);
    ShowScores();
}

engine::Task<> ChallengeListView::PostScore(GAME_PLAY_MODE mode, int score) {
    const PlayerDataModel& profile = TheProfile();
    co_await ParseCloudClient::Instance().CallCloudFunctionAsync(
        "AddScore",
        engine::WriteJson(NewScore{profile.device_id, profile.facebook_id, ShownName(), KeyOf(mode), score}));
}

}  // namespace game
