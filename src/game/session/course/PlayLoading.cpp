#include "game/session/course/PlayLoading.h"

#include "engine/base/math/Numbers.h"
#include "engine/base/text/Text.h"
#include "engine/scene/reading/Needs.h"
#include "engine/time/Clock.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/assets/downloads/PreDownloadSongManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/abtest/ConfigABThemeSelection.h"
#include "game/config/app/GameInfo.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/ScreenFeatures.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/media/ShaderPrewarmer.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/rewards/shop/CosmeticShop.h"
#include "game/session/loading/LevelLoader2.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/themes/core/CosmeticController.h"
#include "game/themes/shop/ThemeShop.h"
#include "game/ui/LocalizationData.h"

namespace game {
namespace {

constexpr float WAIT_DOWNLOAD_TIMER = 15;  // seconds

bool IsPredownloadTested() { return AbtestController::Instance().GetOptionAb("AB_PREDOWNLOAD_SONG") >= 0; }

engine::Task<> PrewarmShaders(ShaderPrewarmer* prewarmer, const std::set<NoteDataType>& kinds) {
    using enum NoteDataType;
    const auto has = [&](std::initializer_list<NoteDataType> some) {
        return std::ranges::any_of(some, [&](NoteDataType kind) { return kinds.contains(kind); });
    };
    std::vector<engine::Task<>> groups;
    const auto add = [&](const char* group) {
        if (prewarmer) groups.push_back(prewarmer->PrewarmGroupShaderEntryAsync(group));
    };
    if (!PlayerDataService::Instance().IsTutorialDone()) add("tutorial_shaders");
    if (has({Trace_Tile, Wavy, Slide, Dual_Slide})) add("hold_note_shaders");
    if (has({All_Lane_Strong, Strong, Spam})) add("strong_note_shaders");
    if (has({Single_Flick, Dual_Single_Flick, All_Lane_Flick})) add("flick_note_shaders");
    return engine::WhenAll(std::move(groups));
}

// Null unless the player is in a tutorial with phases, and that has a song.
SongPtr TutorialSong() {
    constexpr int kId = -1;
    ConfigManager& config = ConfigManager::Instance();
    const auto& flow = config.GameConfigsFrb().TutorialFlow;
    if (!flow || !flow->phases || PlayerDataService::Instance().IsTutorialDone()) return nullptr;
    const auto& songs = config.configTutorialSongData;
    return songs && !songs->isEmpty() ? songs->GetSongDataItemById(kId) : nullptr;
}

}  // namespace

void PlayLoading::OnCreated() {
    levelLoader->OnSongParsed += {this, &PlayLoading::LoadSong_OnComplete};
    levelLoader->OnDownloadSongError += {this, &PlayLoading::LoadSong_OnError};
    levelLoader->OnUpdateStatus += {this, &PlayLoading::LoadSong_UpdateStatus};
    levelLoader->OnDownloadSongProgress += {this, &PlayLoading::LoadSong_OnProgress};
    cosmetics->OnError += {this, &PlayLoading::UpdateError};
    cosmetics->OnProgress += {this, &PlayLoading::UpdateProgress};
    cosmetics->OnFinish += {this, &PlayLoading::UpdateComplete};
    if (IsPredownloadTested()) {
        MessageBus::Instance().Subscribe(MessageBusType::DonePredownloadSong, {this, &PlayLoading::OnPredownloadDone});
    }
    if (signalBus_) signalBus_->Subscribe<MidiParsedSignal>({this, &PlayLoading::OnMidiParsed});
}

void PlayLoading::Begin(SongPtr song) {
    song_ = std::move(song);
    songLdState_ = LoadingStatus::Idle;
    songRetryLoadCount_ = 0;
    const bool isOnItsWay = PreDownloadSongManager::Instance().IsDownloading(song_->GetCorrectSongId());
    if (isOnItsWay && IsPredownloadTested()) Start(LoadSongAfterPredownload());
    else LoadSong();
    std::string& theme = GlobalService::Instance().actionPhaseThemes;
    const auto& season = Singleton::FeatureConfig().SeasonalUIConfig;
    const bool isSeasonal = season.IsEnabled() && season.Config().EnableSeasonalUI;
    if (!isSeasonal && !cosmetics->IsThemeValid(theme)) theme = Singleton::GameInfo().DefaultTheme();
    const bool isUsual = theme == Singleton::GameInfo().DefaultTheme() || engine::SameInAnyCase(theme, "default");
    if (const std::string bought = CosmeticShop::ThemeToWear(); isUsual && !bought.empty()) theme = bought;
    ThemeShop::themeSelected() = theme;
    LoadTheme();
}

void PlayLoading::Retry() {
    currentMessage_.clear();
    if (songLdState_ == LoadingStatus::Error) {
        ++songRetryLoadCount_;
        LoadSong();
    }
    LoadTheme();
}

void PlayLoading::LoadTheme() const { cosmetics->StartLoad(GlobalService::Instance().actionPhaseThemes); }

// --- the song

void PlayLoading::LoadSong() {
    if (songLdState_ == LoadingStatus::Loading) return;
    if (levelLoaderTut_) engine::Destroy(levelLoaderTut_->Owner());
    songProgress_ = 0;
    songLdState_ = LoadingStatus::Loading;
    startLoadingTime_ = engine::TheClock().Real();
    levelLoader->DownLoadAndCacheSongData(song_, songRetryLoadCount_);
}

// What is on its way already is not fetched a second time.
engine::Routine PlayLoading::LoadSongAfterPredownload() {
    for (waitTimer = 0; waitTimer < WAIT_DOWNLOAD_TIMER; waitTimer += engine::TheClock().delta) {
        LoadSong_OnProgress(std::min(1.0f, waitTimer * 0.25f));
        co_await engine::NextFrame();
    }
    LoadSong();
}

void PlayLoading::OnPredownloadDone(const Message& message) {
    const auto* done = message.data.Find<PreDownloadNews>();
    if (!song_ || !done || done->songId != song_->GetCorrectSongId()) return;
    if (done->state != PreDownloadState::DOWNLOADING) waitTimer = WAIT_DOWNLOAD_TIMER + 1;
}

void PlayLoading::LoadSong_OnProgress(float progress) {
    songProgress_ = progress;
    TellProgress(false);  // a song that was called slow may still be coming
}

void PlayLoading::LoadSong_UpdateStatus(bool isProcessing, const std::string& info) {
    if (!isProcessing) return;
    currentMessage_ = info;
    OnInfo(currentPercent_, info, false);
}

void PlayLoading::LoadSong_OnError(const std::string& error) {
    if (isDone_) return;
    songProgress_ = 0;
    songLdState_ = LoadingStatus::Error;
    UpdateError(error);
    LogResult("fail");
}

void PlayLoading::LoadSong_OnComplete(const NoteList& notes, const SongPtr&, engine::Ref<engine::Clip> songClip) {
    if (songLdState_ == LoadingStatus::Loaded) return;
    if (song_->startTime > 0) CountFromStart(notes);
    notesData = notes;
    clip = songClip;
    songLdState_ = LoadingStatus::Loaded;
    songProgress_ = 1;
    LoadSongTutorial();
    UpdateComplete();
    LogResult("success");
}

// Where only a part of the sound is played, its times count from there.
void PlayLoading::CountFromStart(const NoteList& notes) const {
    const float start = song_->startTime;
    for (const NotePtr& note : notes) {
        note->timeAppear -= start;
        note->timeAppearScaleApplied -= start;
    }
    const auto move = [start](auto& changes) {
        for (auto& change : changes) change.first = std::max(0.0f, change.first - start);
        // Of those before it, the last is in force.
        const auto later = std::ranges::find_if(changes, [](const auto& change) { return change.first > 0; });
        if (later - changes.begin() > 1) changes.erase(changes.begin(), later - 1);
    };
    move(GlobalService::Instance().moodMapListNew);
    move(song_->speedByTempo);
}

void PlayLoading::LogResult(const char* result) const {
    const auto time = static_cast<float>(engine::TheClock().Real() - startLoadingTime_);
    AnalyticsHelper::LogLoadingResult(AnalyticsHelper::LoadingType::song_select_loading, song_->IdToString(),
                                      song_->songName, time, result);
}

void PlayLoading::LoadSongTutorial() {
    const SongPtr song = TutorialSong();
    if (!song) return;
    GlobalService::Instance().tutorialSongDataItem = song;
    levelLoaderTut_ = engine::Create("LevelLoaderTut", &Owner()).Add<LevelLoader2>();
    // Reading a chart leaves its moods and its lessons behind. Those of the song that is played are the ones to keep.
    const auto complete = [this, ofSong = ChartSession(GlobalService::Instance()), facts = ChartFacts::Latest()](
                              const NoteList& notes, const SongPtr&, engine::Ref<engine::Clip> songClip) {
        static_cast<ChartSession&>(GlobalService::Instance()) = ofSong;
        ChartFacts::Latest() = facts;
        notesDataTut = notes;
        clipTut = songClip;
        songLdState_ = LoadingStatus::Loaded;  // also when it took so long that it was given up
        levelLoaderTut_ = nullptr;
        UpdateComplete();
    };
    levelLoaderTut_->OnSongParsed += {*this, complete};
    levelLoaderTut_->OnDownloadSongError += {this, &PlayLoading::LoadSong_OnError};
    levelLoaderTut_->DownLoadAndCacheSongData(song, songRetryLoadCount_);
}

// --- the shaders

void PlayLoading::OnMidiParsed(const MidiParsedSignal& signal) {
    WaitForShaderPrewarm(PrewarmShaders(shaderPrewarmer_, signal.NoteTypes));
}

engine::Task<> PlayLoading::WaitForShaderPrewarm(engine::Task<> prewarm) {
    isShaderPrewarmDone_ = false;
    try {
        co_await prewarm;
    } catch (const std::exception& failure) {
        LogV2::LogWarning(std::string("[GamePlaySceneController] Shader prewarm failed, proceeding anyway: ") +
                          failure.what());
    }
    isShaderPrewarmDone_ = true;
    UpdateComplete();
}

// --- all together

// A theme that arrives must not hide that the song has failed.
void PlayLoading::UpdateProgress() { TellProgress(songLdState_ == LoadingStatus::Error); }

void PlayLoading::TellProgress(bool isError) {
    const float theme = cosmetics->themeProgress;
    const float part = ConfigABThemeSelection::RunsEither()
                           ? songProgress_ * 0.5f + theme * 0.3f + cosmetics->themeSelectionProgress * 0.2f
                           : loadSongWeight * songProgress_ + (1 - loadSongWeight) * theme;
    currentPercent_ = static_cast<float>(engine::RoundToEven(part * 10000)) / 100;
    OnInfo(currentPercent_, currentMessage_, isError);
}

void PlayLoading::UpdateError(const std::string& error) {
    currentMessage_ = error.empty() ? LocalizationData::Get("loading.unknown") : error;
    OnInfo(currentPercent_, currentMessage_, true);
}

void PlayLoading::UpdateComplete() {
    if (isDone_ || songLdState_ != LoadingStatus::Loaded) return;
    if (IsPredownloadTested()) PreDownloadSongManager::Instance().UpdateSongState(*song_, PreDownloadState::DONE);
    if (!cosmetics->IsThemesReady() || !isShaderPrewarmDone_ || levelLoaderTut_) return;
    if (engine::LoadsOverFrames() && !std::exchange(isScenePastFirstFrame_, true)) {
        CompleteLater();
        return;
    }
    isDone_ = true;
    currentPercent_ = 100;
    currentMessage_ = LocalizationData::Get("loading.initializing");
    OnInfo(currentPercent_, currentMessage_, false);
    OnReady();
}

// All is there at once when the song was played before. The scene's first frames have enough to do without the set-up.
engine::Task<> PlayLoading::CompleteLater() {
    co_await engine::NextFrame();
    co_await engine::NextFrame();
    UpdateComplete();
}

}  // namespace game
