#include "game/safemode/quillarc/songs/LevelLoader.h"

#include "engine/base/Log.h"
#include "engine/base/math/Numbers.h"
#include "engine/base/text/Format.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/ProgressBar.h"
#include "game/safemode/quillarc/chart/SafeModeMidiParser.h"
#include "game/safemode/quillarc/events/EventManager.h"
#include "game/safemode/quillarc/songs/SongDataHandle.h"
#include "game/ui/LocalizationData.h"

namespace game::quillarc {
namespace {

constexpr const char* kServer = "https://songs.noctavia.example/";
// An expected failure. All other exceptions are logged as "Unexpected error".
struct LoadFailure : std::runtime_error {
    using std::runtime_error::runtime_error;
};
int Percent(float part) { return static_cast<int>(engine::RoundToEven(part * 100)); }

}  // namespace

void LevelLoader::OnFirstFrame() {
    if (!songHandle) songHandle = GetWorld().FindAny<SongDataHandle>();
    if (!songHandle) engine::LogError("SongHandle not found! Please add SongHandle component to scene.");
    if (retryButton) retryButton->clicked += {this, &LevelLoader::RetryLoading};
    if (!isLoading) ShowLoadingPanel(false);
}

// ---------------------------------------------------------------- asking
void LevelLoader::LoadLevel(const SongInfoRef& songData) {
    if (isLoading) {
        engine::LogWarning("Already loading a level. Please wait or cancel current loading.");
        return;
    }
    if (!songData) return OnLevelLoadFailed("Song data is null");
    currentSong = songData;
    isLoading = true;
    cancel_ = engine::CancelSource();
    Load(songData, cancel_.Token());
}

void LevelLoader::LoadLevelById(const std::string& songId) {
    LoadLevel(std::make_shared<SongInfo>(SongInfo{.id = songId,
                                                  .songName = "Song " + songId,
                                                  .urlAudioFile = GetAudioUrlForId(songId),
                                                  .urlNoteData = GetNoteDataUrlForId(songId),
                                                  .versionAudioFile = 1,
                                                  .versionNoteData = 1}));
}
std::string LevelLoader::GetAudioUrlForId(const std::string& songId) { return kServer + ("audio/" + songId + ".mp3"); }
std::string LevelLoader::GetNoteDataUrlForId(const std::string& songId) {
    return kServer + ("notes/" + songId + ".mid");
}

void LevelLoader::RetryLoading() {
    if (currentSong && !isLoading) LoadLevel(currentSong);
}

void LevelLoader::CancelLoading() {
    if (!isLoading) return;
    cancel_.Cancel();
    EndRoutines();
    isLoading = false;
    currentStep = LoadingStep::None;
    ShowLoadingPanel(false);
    UpdateUI("Loading cancelled", 0);
}

// ---------------------------------------------------------------- the load
engine::Task<> LevelLoader::Load(SongInfoRef song, engine::CancelToken token) {
    std::string failure;
    try {
        co_await LoadSteps(song, token);
    } catch (const engine::Cancelled&) {
        engine::Log("Loading cancelled");
        co_return;  // whoever cancelled has put all in order
    } catch (const LoadFailure& error) { failure = error.what(); } catch (const std::exception& error) {
        failure = std::string("Unexpected error: ") + error.what();
    }
    isLoading = false;
    if (!failure.empty()) Fail(failure);
}

engine::Task<> LevelLoader::LoadSteps(SongInfoRef song, engine::CancelToken token) {
    constexpr double kShort = 0.2, kMiddle = 0.5, kLong = 1;  // seconds that a step stays to be read
    ShowLoadingPanel(true);
    if (!songHandle) throw LoadFailure("Failed to load audio");
    auto songData = std::make_shared<SongData>();

    currentStep = LoadingStep::LoadingAudio;
    UpdateUI("Loading audio...", 0);
    const SongDataHandle::OnProgress onAudio{*this,
                                             [this](float part) { Download("Loading audio... {0}%", 0, 0.45f, part); }};
    songData->audioClip = co_await songHandle->LoadAudioClipAsync(song, onAudio, token);
    if (!songData->audioClip) throw LoadFailure("Failed to load audio");
    UpdateUI("Audio loaded successfully", 0.5f);
    co_await engine::Seconds(kShort);

    currentStep = LoadingStep::LoadingNoteData;
    UpdateUI("Loading note data...", 0.5f);
    const SongDataHandle::OnProgress onNotes{
        *this, [this](float part) { Download("Loading note data... {0}%", 0.5f, 0.3f, part); }};
    songData->noteDatas = co_await songHandle->LoadNoteDataAsync(song, onNotes, token);
    UpdateUI("Note data loaded successfully", 0.8f);
    co_await engine::Seconds(kShort);

    currentStep = LoadingStep::ProcessingData;
    UpdateUI("Processing data...", 0.8f);
    co_await engine::Seconds(kMiddle);
    UpdateUI("Processing complete", 0.95f);
    songData->safeModeMidiData = SafeModeMidiParser::ParseMidiData(songData->noteDatas);
    if (songData->safeModeMidiData->allNotes.empty()) {  // nothing to play: a damaged file
        songHandle->ForgetNoteData(*song);
        throw LoadFailure("Failed to load note data");
    }

    currentStep = LoadingStep::Complete;
    UpdateUI("Level loaded successfully!", 1);
    EventManager::Publish(GameEvent::LoadSongComplete, songData);
    co_await engine::Seconds(kLong);
    ShowLoadingPanel(false);
    OnLevelLoaded(song);
    engine::Log("Level loaded successfully: " + song->songName);
    EventManager::Publish(GameEvent::InitSceneComplete);
}

void LevelLoader::Fail(const std::string& error) {
    currentStep = LoadingStep::Failed;
    UpdateUI(LocalizationData::Get(SongDataHandle::IsNetworkReachable() ? "145" : "140"), loadProgress);
    if (retryButton) retryButton->Owner().SetActive(true);
    OnLevelLoadFailed(error);
    engine::LogError("Level loading failed: " + error);
}

// ---------------------------------------------------------------- what is seen
void LevelLoader::Download(const char* status, float from, float share, float progress) {
    UpdateUI(engine::Format(LocalizationData::Get(std::string("quillarc.") + status, status), Percent(progress)),
             from + share * std::clamp(progress, 0.0f, 1.0f));
}
void LevelLoader::UpdateUI(const std::string& status, float progress) {
    loadProgress = progress;
    if (statusText) statusText->text = LocalizationData::Get("quillarc." + status, status);
    if (progressSlider) progressSlider->Set(progress);
    if (progressText) progressText->text = engine::FormatNumber(Percent(progress) / 100.0, "P0");
    OnLoadProgress(progress);
}
void LevelLoader::ShowLoadingPanel(bool show) {
    if (loadingPanel) loadingPanel->SetActive(show);
    if (show && retryButton) retryButton->Owner().SetActive(false);
}

// ---------------------------------------------------------------- caches
void LevelLoader::PreloadSong(const SongInfoRef& songData) {
    if (songHandle && !isLoading) Start(Preload(songData));
}
engine::Routine LevelLoader::Preload(SongInfoRef song) {
    songHandle->LoadAudioClip(song);
    co_await engine::Seconds(0.1);
    songHandle->LoadNoteData(song);
}
void LevelLoader::ClearCache() {
    if (songHandle) songHandle->ClearAudioCache();
}
bool LevelLoader::IsSongCached(const SongInfo& songData) const {
    return songHandle && songHandle->IsAudioExistInLocal(songData) && songHandle->IsNoteDataExistInLocal(songData);
}

}  // namespace game::quillarc
