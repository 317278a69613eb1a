/*
 * Fills in the two score labels of a challenge and handles its taps. A tap to play asks for the
 * storage permission first and goes on to PlaySong, which finds the song by its type, reports the
 * start and hands the song to StartPlay with this item's mode. A tap for the leaderboard leaves
 * the challenge's key in ChallengeListView::keyChallenge, where the popup reads it.
 */
#include "game/legacy/menus/challenge/ChallengeItemView_UI.h"

#include "engine/base/text/Format.h"
#include "engine/time/Task.h"
#include "engine/ui/Label.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/kit/logging/LogV2.h"
#include "game/legacy/menus/challenge/ChallengeListView.h"
#include "game/player/PlayerDataModel.h"
#include "game/social/ParseCloudClient.h"
#include "game/social/SocialHelpers.h"
#include "game/songlists/StoragePermission.h"
#include "game/songs/play/StartPlay.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/ui/LocalizationData.h"

namespace game {
namespace {

struct TotalUserRequest {
    std::string challengeType;
    DESCRIBED(TotalUserRequest, challengeType)
};

// A text with "[score]" gets the value in that place, and one without gets it at the end: "Best:
// [score]" and "Best: " both give "Best: 950". A score of 0 shows the text of `missing` instead of
// a number.
void ShowScore(const engine::Ref<engine::Label>& label, const char* key, int score, const char* missing) {
    const std::string value = score == 0 ? LocalizationData::Get(missing) : engine::FormatNumber(score, "N0");
    const std::string text = LocalizationData::Get(key);
    Say(label, text.find("[score]") != text.npos ? LocalizationData::Fill(key, {{"[score]", value}}) : text + value);
}

// Tells the backend that somebody takes part; how many there are is not shown anywhere.
engine::Task<> AskForTotalUser(std::string challenge) {
    const CloudResultData reply = co_await ParseCloudClient::Instance().CallCloudFunctionAsync(
        "GetTotalUser", engine::WriteJson(TotalUserRequest{challenge}));
    if (reply.code != 0) LogV2::LogError("GetTotalUser er " + reply.error);
}

}  // namespace

void ChallengeItemView_UI::SetWordBestScore(int score) const { ShowScore(lbWordBestValue, "132", score, "133"); }

void ChallengeItemView_UI::SetYouBestScore(int score) const { ShowScore(lbYourBest, "134", score, "135"); }

void ChallengeItemView_UI::OnChallengeButtonClicked() {
    AfterStoragePermission({this, &ChallengeItemView_UI::PlaySong});
}

void ChallengeItemView_UI::PlaySong() {
    const auto table = ConfigManager::Instance().configSongData();
    const SongPtr song = table ? table->GetSongByTypeSong(typeSong) : nullptr;
    // Without the table or a song of this type nothing is reported as played.
    if (!song) return Tell(LocalizationData::Get("home.tab.challenge"), LocalizationData::Get("liveops.coming_soon"));
    // Not awaited, so a slow or failed reply does not hold up the song. The task takes the key by
    // value and can therefore outlive this temporary.
    AskForTotalUser(ChallengeListView::KeyOf(itemMode));
    AnalyticsHelper::LogEventChallenge(itemMode);
    AnalyticsHelper::LogAnalyticDic("Challenge_play", {});
    StartPlay(song, {.mode = itemMode});
}

void ChallengeItemView_UI::OpenDailyLeaderBoard() const {
    // Has to come before the popup opens, since the popup reads the key as soon as it is enabled.
    ChallengeListView::keyChallenge() = ChallengeListView::KeyOf(itemMode);
    SceneManager::OpenPopup(Scenes::DailyLeaderBoard);
}

}  // namespace game
