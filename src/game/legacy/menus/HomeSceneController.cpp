/*
 * Runs the older home screen. Enabling it subscribes to login messages and scene changes, shows
 * what the config allows and renews the rows that exist; disabling it takes both subscriptions
 * back. The song rows are copied from a template one frame after the first frame, and their
 * callbacks come back here. Tapping a row and replaying the last song both pass through the
 * storage permission before the shared starter runs the song.
 */
#include "game/legacy/menus/HomeSceneController.h"

#include "engine/base/math/Random.h"
#include "engine/files/Preferences.h"
#include "engine/motion/animators/Animator.h"
#include "engine/ui/Label.h"
#include "game/ads/AdHelper.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/home/HomeHelpers.h"
#include "game/kit/logging/LogV2.h"
#include "game/legacy/menus/LastPlayItem.h"
#include "game/player/PlayerDataModel.h"
#include "game/social/SocialHelpers.h"
#include "game/social/friends/LeaderBoardHome.h"
#include "game/social/friends/LevelRankingService.h"
#include "game/songlists/StoragePermission.h"
#include "game/songlists/older/SongItemView.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/ui/LocalizationData.h"

namespace game {
namespace {
constexpr int kRankingRows = 100;
constexpr const char *kPlainScenery = "DEFAULT", *kRowKind = "CACHE_AB_TEST_SONGLIST";
}  // namespace

void HomeSceneController::OnFirstFrame() {
    SSController::OnFirstFrame();
    Start(DelayedSpawnSongItems());
    // The same ranking request is repeated with true after a login, in the handler that OnEnabled
    // adds.
    LevelRankingService::Instance().GetGlobalRankingData(false, kRankingRows, 0);
}

void HomeSceneController::OnEnabled() {
    SSController::OnEnabled();
    // A login while the screen is open swaps the login button for the invite button at once,
    // without waiting for the next enabling.
    messages_.Add(MessageBusType::LogedIntoServer, {*this, [this](const Message&) {
                                                        RefreshLoginButton();
                                                        LevelRankingService::Instance().GetGlobalRankingData(
                                                            true, kRankingRows, 0);
                                                    }});
    // Both ways to battles follow one remote switch, so they appear and vanish together.
    for (const auto& way : {ojbOnline, onlineBelow})
        ShowIfSet(way, ConfigManager::Instance().GameConfigsFrb().onlineChallenge);
    starter_.Arm();
    anmController->SetTrigger("showtoright");
    // Added on each enabling, so OnDisabled has to remove it, or one scene change would call the
    // handler several times.
    SceneManager::Instance().onSceneChange += {this, &HomeSceneController::OnSceneChange};
    ShowTip();
    RefreshLoginButton();
    itemLastPlay->SetModel(LastSong());
    leaderBoardHome->SetActive();
    // Empty until SpawnSongsItem has run. After that the rows are kept between showings, and this
    // brings them up to date.
    for (const auto& item : items_) item->RefreshItemView();
}

void HomeSceneController::OnDisabled() {
    messages_.Clear();
    SceneManager::Instance().onSceneChange -= {this, &HomeSceneController::OnSceneChange};
}
void HomeSceneController::OnSceneChange(Scenes) { anmController->SetTrigger("hidetoleft"); }

void HomeSceneController::ShowTip() const {
    const GameConfigModel& config = ConfigManager::Instance().GameConfigs();
    // The list may be absent or empty. Both are ruled out here because a random pick needs at
    // least one key.
    const bool hasTip = config.enableTips && config.tipsKey && !config.tipsKey->empty();
    ShowIfSet(TipsObj, hasTip);
    if (hasTip && lbTips) lbTips->text = LocalizationData::Get(engine::TheRandom().Pick(*config.tipsKey));
}
void HomeSceneController::RefreshLoginButton() const {
    ShowIfSet(goLoginFacebook, !IsSignedIn());
    ShowIfSet(goInviteFriend, IsSignedIn());
}

// ---------------------------------------------------------------- songs
engine::Routine HomeSceneController::DelayedSpawnSongItems() {
    co_await engine::NextFrame();
    SpawnSongsItem();
}
void HomeSceneController::SpawnSongsItem() {
    const auto table = ConfigManager::Instance().configSongData();
    // Without a song table the screen stays without rows, as this runs only once, after the first
    // frame.
    if (!table) return;
    SongList songs = table->GetAllHotSong();
    // Hot songs come first, then new ones. Nothing filters duplicates, so a song that is in both
    // lists gets two rows.
    std::ranges::copy(table->GetAllNewSong(), std::back_inserter(songs));
    // A missing preference reads as -1 and counts like 0: the rows get the category NONE. From 1
    // upwards they get ALL.
    const bool showsInstruments = engine::ThePreferences().Int(kRowKind, -1) >= 1;
    for (const SongPtr& song : songs) {
        auto& item = *engine::Copy(songItem->Owner(), songContainer.Get()).Get<SongItemView>();
        items_.emplace_back(item);
        item.OnSongSelected = {this, &HomeSceneController::OnSongItemClicked};
        item.OnTryToBuySong = {this, &HomeSceneController::OnTryToBuySong};
        item.currentSongListTabCategory = showsInstruments ? SongListTabCategory::ALL : SongListTabCategory::NONE;
        // The row is already in the list when its size is read, so numbering starts at 1: the
        // third song is shown with 3.
        item.Show(song, static_cast<int>(items_.size()));
    }
    // The children are counted after the rows have been added, so the index lies behind the last
    // of them.
    if (onlineBelow) onlineBelow->SetSiblingIndex(songContainer->ChildCount());
}

SongPtr HomeSceneController::LastSong() {
    const auto table = ConfigManager::Instance().configSongData();
    if (!table) return nullptr;
    if (const auto last = TheProfile().LastSongPlayNewID()) {
        // The remembered song may no longer be in the table. Then the search goes on to the first
        // song, as for a player who has played none.
        if (SongPtr song = table->GetSongDataItemById(last->first, last->second)) return song;
    }
    const SongList songs = table->GetAllSong();
    return songs.empty() ? nullptr : songs.front();
}

void HomeSceneController::OnSongItemClicked(const SongPtr& song) {
    // The song is captured by value, so it stays alive until the permission is answered. A null
    // song is ignored without asking for permission.
    if (song) AfterStoragePermission({*this, [this, song] { starter_.Start(song); }});
}
void HomeSceneController::ReplayLastSong() {
    AfterStoragePermission({*this, [this] {
                                LogV2::Log("Calling ReplayLastSong");
                                AnalyticsHelper::LogClickItem("Replay last song");
                                // The last song is looked up when the permission is answered, not
                                // when the button is tapped.
                                starter_.Start(LastSong(), GAME_PLAY_MODE::NORMAL, "", kPlainScenery);
                            }});
}
void HomeSceneController::OnTryToBuySong(SongItemView& row) {
    // The row is redrawn only when the purchase succeeds; otherwise it stays as it was.
    if (SongSales::Buy(*row.Model(), SongSales::Place::SongList)) row.RefreshItemView();
}

// ---------------------------------------------------------------- buttons
void HomeSceneController::RewardVideo() const {
    AnalyticsHelper::LogClickItem("Reward ads in HOME");
    AdHelper::ShowRewardedVideoAds(TypeReward::Ruby, "HomeScene", "");
}
void HomeSceneController::OpenBattle(const char* from) const {
    SceneManager::OpenScene(Scenes::RoomPlayer);
    AnalyticsHelper::LogAnalyticDic("MP Player Battle", {{"From", from}});
}
void HomeSceneController::OpenCrossPromotionInHome() const { SceneManager::OpenPopup(Scenes::CrossPromotionPopup); }

}  // namespace game
