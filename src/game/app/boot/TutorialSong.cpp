/*
 * Picks the song of the first run and starts it. Choose looks in the local list and, where remote
 * configuration is in use, may go on to a remote list and to the download of the audio. When it
 * returns null, AutoplayTutorialSong falls back on the first local song or, with no local songs at
 * all, on the home scene. PlayTutorialSongInternal then starts the song and records how far
 * onboarding has got.
 */
#include "game/app/boot/TutorialSong.h"

#include "engine/base/text/Format.h"
#include "engine/files/Preferences.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/assets/downloads/DownloadFileUtil.h"
#include "game/assets/files/FileUtilities.h"
#include "game/config/ConfigManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/SongFeatures.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/utilities/DeviceUtils.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataModel.h"
#include "game/player/PlayerDataService.h"
#include "game/songs/loading/SongMetadataManager.h"
#include "game/songs/play/StartPlay.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {
namespace {

constexpr double kListPatience = 3;  // seconds

// A build without a tutorial list begins with its ordinary songs.
const ConfigSongData& LocalSongs() {
    const ConfigManager& tables = ConfigManager::Instance();
    // A missing table and an empty one count alike, so callers get the ordinary songs in both
    // cases.
    const bool hasOwn = tables.configTutorialSongData && !tables.configTutorialSongData->isEmpty();
    return hasOwn ? *tables.configTutorialSongData : *tables.configSongData();
}

// Null when the list fails, comes too late or does not have the ID; Choose then gives up, and the
// first local song is played.
engine::Task<SongPtr> FindRemoteSong(TutorialConfig config, engine::CancelToken) {
    LogV2::LogWarning(engine::Format("Tutorial song ID {0} not found locally. Attempting to download from remote.",
                                     config.AutoPlaySongId));
    const auto loading = SongMetadataManager::LoadTutorialSongMetadata(config.RemoteConfigUrl);
    const double end = engine::TheClock().time + kListPatience;
    // Polls instead of awaiting the load itself, because the wait must also end by the clock:
    // begun at time 10, it is over at 13 at the latest. The load is not stopped by that; its
    // result is just not used here.
    co_await engine::Until([&] { return loading.Done() || engine::TheClock().time >= end; });
    if (!loading.Done()) LogV2::LogWarning("Tutorial song list load timeout.");
    const SongMetadataManager::Table songs = loading.Done() ? loading.Result() : nullptr;
    co_return songs ? songs->GetSongDataItemById(config.AutoPlaySongId) : nullptr;
}

// The first thing that goes wrong decides, so that nobody waits through the retries; one of those that succeeds still
// leaves the file for later.
engine::Task<> DownloadTutorial(SongPtr song, bool isLocal, engine::TaskSource<std::string> error) {
    const engine::WebRequestRef answer = co_await DownloadFileUtil::OnDownloadFile(
        {.url = song->urlAudioFile,
         .secondTimeout = 1,
         .maxRetry = 3,
         .onDownloadError = [error](int, const std::string& what) { error.Complete(what); }});
    if (!answer) co_return error.Complete("Unknown error");
    DownloadFileUtil::ClearWWW(song->urlAudioFile);
    // A song from the local list counts as done once its download has succeeded; only one from the
    // remote list is saved to a file.
    if (isLocal) co_return error.Complete("");
    if (!DownloadFileUtil::HasRoomFor(*answer)) co_return error.Complete("Out of storage");
    error.Complete(FileUtilities::SaveFile(answer->Text(), song->GetAudioFileName()) ? "" : "The song cannot be saved");
}

engine::Task<SongPtr> Choose(engine::CancelToken token) {
    const auto& feature = Singleton::FeatureConfig().TutorialConfig;
    if (!feature.IsEnabled()) co_return nullptr;
    // A copy, so that the settings stay the same across the waits below.
    const TutorialConfig config = feature.Config();
    SongPtr song = LocalSongs().GetSongDataItemById(config.AutoPlaySongId);
    if (!config.UseRemoteConfig) co_return song;

    // Being offline counts as local too: no remote list is asked for then, and an ID missing from
    // the local list ends at the null check below.
    const bool isLocal = song || !DeviceUtils::HasInternet();
    if (!isLocal) song = co_await FindRemoteSong(config, token);
    if (!song) co_return nullptr;
    const engine::TaskSource<std::string> outcome;
    // Started without being awaited. The wait below is for the outcome, which the first error
    // completes while retries may still go on.
    DownloadTutorial(song, isLocal, outcome);
    const std::string error = co_await outcome.Task();
    if (error.empty()) co_return song;
    AnalyticsHelper::LogTutorialLoadingFail(*song, error);
    co_return nullptr;
}

// Runs as the follow-up that StartPlay is given. Exceptions derived from std::exception are logged
// and stop here, so failing analytics do not reach the code that starts the song.
void LogStart(const ConfigSongDataItem& song) {
    try {
        AnalyticsHelper::LogSongClick(song, "normal");
        AnalyticsHelper::LogSongReplay3StarsMM(song);
        AnalyticsHelper::LogSongStartUnique(true, song);
        if (ConfigManager::Instance().CurrentSceneType() == MergeSceneType::HOME) {
            AnalyticsHelper::LogSongReplayMM(true, song.indexSong, song);
        }
    } catch (const std::exception& error) { LogV2::LogException(error); }
}

void PlayTutorialSongInternal(const SongPtr& song) {
    GlobalService& global = GlobalService::Instance();
    global.CurrentSongPlayType = "tutorial";
    // The lambda holds its own copy of the song pointer, since the reference passed in may be gone
    // by the time it is called.
    StartPlay(song, {.after = [song] { LogStart(*song); }});

    PlayerDataService& player = PlayerDataService::Instance();
    // Replaces whatever was recorded before with this one song, then forces a save.
    player.GetPlayerData().SyncLocalData().songFirstPlayed = {song->zrmID};
    player.ForceSave(true);
    // Read once, so that the two events that depend on it are either both sent or both left out.
    const bool isNew = GlobalService::IsNewUser();
    if (isNew) AnalyticsHelper::LogNormalAnalytic("FN Permission End", "from", "onboarding");
    AnalyticsHelper::LogNormalAnalytic("Onboarding", "Onboarding", "Play Song");
    engine::ThePreferences().SetInt(" onboading", 1);
    engine::ThePreferences().Save();
    global.onBoardingStep = true;
    if (isNew) AnalyticsHelper::LogNormalAnalytic("FN Tutorial Call Move GP", "from", "onboarding");
}

}  // namespace

engine::Task<> TutorialSong::AutoplayTutorialSong(engine::CancelToken token) {
    SongPtr song = co_await Choose(token);
    // The emptiness test comes first because front() needs at least one record.
    if (!song && !LocalSongs().isEmpty()) song = LocalSongs().records.front();
    if (song) PlayTutorialSongInternal(song);
    else SceneManager::OpenScene(Scenes::MergeSceneUI_3, MergeSceneType::HOME);
}

}  // namespace game
