#pragma once
#include "engine/scene/Component.h"
#include "game/safemode/quillarc/songs/SongInfo.h"

namespace engine {
class Button;
class Label;
class ProgressBar;
}  // namespace engine

namespace game::quillarc {

class SongDataHandle;

enum class LoadingStep : int {
    None = 0,
    LoadingAudio = 1,
    LoadingNoteData = 2,
    ProcessingData = 3,
    Complete = 4,
    Failed = 5
};
DESCRIBED_ENUM(LoadingStep, None, LoadingAudio, LoadingNoteData, ProcessingData, Complete, Failed)

// Makes the chosen song ready to be played, shows how far it is, and announces it. After a failure the player may try
// again.
class LevelLoader final : public engine::Component {
public:
    engine::Ref<engine::ProgressBar> progressSlider;
    engine::Ref<engine::Label> statusText, progressText;
    engine::Ref<engine::Entity> loadingPanel;
    engine::Ref<engine::Button> retryButton;
    engine::Ref<SongDataHandle> songHandle;

    engine::Event<const SongInfoRef&> OnLevelLoaded;
    engine::Event<const std::string&> OnLevelLoadFailed;
    engine::Event<float> OnLoadProgress;

    void LoadLevel(const SongInfoRef& songData);
    void LoadLevelById(const std::string& songId);
    void RetryLoading();
    void CancelLoading();

    float GetLoadProgress() const { return loadProgress; }
    bool IsLoading() const { return isLoading; }
    std::string GetCurrentStep() const { return engine::KeyToText(currentStep); }

    void PreloadSong(const SongInfoRef& songData);
    void ClearCache();
    bool IsSongCached(const SongInfo& songData) const;
    static std::string GetAudioUrlForId(const std::string& songId);
    static std::string GetNoteDataUrlForId(const std::string& songId);
    DESCRIBED(LevelLoader, progressSlider, statusText, progressText, loadingPanel, retryButton, songHandle,
              RetryLoading, CancelLoading)

private:
    void OnFirstFrame() override;
    void OnDestroyed() override { cancel_.Cancel(); }
    engine::Task<> Load(SongInfoRef song, engine::CancelToken token);
    engine::Task<> LoadSteps(SongInfoRef song, engine::CancelToken token);
    engine::Routine Preload(SongInfoRef song);
    void Fail(const std::string& error);
    void Download(const char* status, float from, float share, float progress);
    void UpdateUI(const std::string& status, float progress);
    void ShowLoadingPanel(bool show);

    SongInfoRef currentSong;
    bool isLoading = false;
    float loadProgress = 0;
    LoadingStep currentStep = LoadingStep::None;
    engine::CancelSource cancel_;  // cancels the current load
};

}  // namespace game::quillarc
