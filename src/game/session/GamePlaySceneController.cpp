#include "game/session/GamePlaySceneController.h"

#include "engine/base/Numbers.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/time/Clock.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameInfo.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/gameplay/judging/score/StarCrownManager.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBus.h"
#include "game/kit/utilities/ShaderPrewarmer.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/session/audio/AudioEffectManager.h"
#include "game/session/loading/ChangeLoadingSong.h"
#include "game/session/loading/LevelLoader2.h"
#include "game/session/losing/GamePlayLoseLogic.h"
#include "game/songs/table/BuiltInSongs.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/themes/CosmeticController.h"

namespace game {
namespace {

engine::PerRun<engine::Event<>> initialized;
engine::PerRun<engine::Event<float, const std::string&, bool>> loadingInfoUpdated;

// --song NAME is the first song of the run; later ones are the player's choice.
SongPtr ChosenSong() {
    GlobalService& session = GlobalService::Instance();
    const std::string asked = engine::TheSettings().Text("song", engine::ThePreferences().Text("song"));
    const bool isFirst = session.listIdSongPlayed.empty();
    if (const SongPtr song = isFirst && !asked.empty() ? FindBuiltInSong(asked) : nullptr)
        session.SetCurrentSongPlay(song);
    if (!session.CurrentSongPlay()) session.SetCurrentSongPlay(BuiltInSongs().records.at(0));
    return session.CurrentSongPlay();
}

engine::Task<> PrewarmShaders(std::set<NoteDataType> kinds) {
    using enum NoteDataType;
    const auto has = [&](std::initializer_list<NoteDataType> some) {
        return std::ranges::any_of(some, [&](NoteDataType kind) { return kinds.contains(kind); });
    };
    std::vector<engine::Task<>> groups;
    const auto add = [&](const char* group) { groups.push_back(ShaderPrewarmer::PrewarmGroupShaderEntryAsync(group)); };
    if (!PlayerDataService::Instance().IsTutorialDone()) add("tutorial_shaders");
    if (has({Trace_Tile, Wavy, Slide, Dual_Slide})) add("hold_note_shaders");
    if (has({All_Lane_Strong, Strong, Spam})) add("strong_note_shaders");
    if (has({Single_Flick, Dual_Single_Flick, All_Lane_Flick})) add("flick_note_shaders");
    co_await engine::WhenAll(std::move(groups));
}

}  // namespace

engine::Event<>& GamePlaySceneController::OnInitialized() { return *initialized; }
engine::Event<float, const std::string&, bool>& GamePlaySceneController::OnLoadingInfoUpdated() {
    return *loadingInfoUpdated;
}

void GamePlaySceneController::OnCreated() {
    if (signalBus_) signalBus_->Subscribe<MidiParsedSignal>({this, &GamePlaySceneController::OnMidiParsed});
}
void GamePlaySceneController::OnDestroyed() {
    if (signalBus_) signalBus_->Unsubscribe<MidiParsedSignal>({this, &GamePlaySceneController::OnMidiParsed});
}

void GamePlaySceneController::OnEnabled() {
    SceneManager::Instance().SceneLocation = SceneLocationForAnalytics::gameplay;
    AudioEffectManager::Instance().StopBG(true);
    GamePlayCore::Instance().OnGameStart += {this, &GamePlaySceneController::OnGameStarted};
    GamePlayLoseLogic::OnGameLose() += {this, &GamePlaySceneController::ProgressWhenGameLose};
    StarCrownManager::onStarChange() += {this, &GamePlaySceneController::onStarChanged};
    MessageBus::Instance().Subscribe(MessageBusType::EndGame, {this, &GamePlaySceneController::OnEndGame});
    levelLoader->OnSongParsed += {this, &GamePlaySceneController::LoadSong_OnComplete};
    levelLoader->OnDownloadSongError += {this, &GamePlaySceneController::LoadSong_OnError};
    levelLoader->OnUpdateStatus += {this, &GamePlaySceneController::LoadSong_UpdateStatus};
    levelLoader->OnDownloadSongProgress += {this, &GamePlaySceneController::LoadSong_OnProgress};
    cosmetics->OnError += {this, &GamePlaySceneController::UpdateError};
    cosmetics->OnProgress += {this, &GamePlaySceneController::UpdateProgress};
    cosmetics->OnFinish += {this, &GamePlaySceneController::UpdateComplete};

    GlobalService& global = GlobalService::Instance();
    global.currentGameDifficulty = GameDifficulty::Normal;
    global.isGamePlay = true;
    songItem = ChosenSong();
    LoadSong();
    if (!cosmetics->IsThemeValid(global.actionPhaseThemes)) {
        global.actionPhaseThemes = Singleton::GameInfo().DefaultTheme();
    }
    cosmetics->StartLoad(global.actionPhaseThemes);
    OnInitialized()();
}

void GamePlaySceneController::OnDisabled() {
    if (GamePlayCore* core = GamePlayCore::GetInstance(false)) {
        core->OnGameStart -= {this, &GamePlaySceneController::OnGameStarted};
    }
    GamePlayLoseLogic::OnGameLose() -= {this, &GamePlaySceneController::ProgressWhenGameLose};
    StarCrownManager::onStarChange() -= {this, &GamePlaySceneController::onStarChanged};
    MessageBus::Instance().Unsubscribe(MessageBusType::EndGame, {this, &GamePlaySceneController::OnEndGame});
    if (levelLoader) {
        levelLoader->OnSongParsed -= {this, &GamePlaySceneController::LoadSong_OnComplete};
        levelLoader->OnDownloadSongError -= {this, &GamePlaySceneController::LoadSong_OnError};
        levelLoader->OnUpdateStatus -= {this, &GamePlaySceneController::LoadSong_UpdateStatus};
        levelLoader->OnDownloadSongProgress -= {this, &GamePlaySceneController::LoadSong_OnProgress};
    }
    if (cosmetics) {
        cosmetics->OnError -= {this, &GamePlaySceneController::UpdateError};
        cosmetics->OnProgress -= {this, &GamePlaySceneController::UpdateProgress};
        cosmetics->OnFinish -= {this, &GamePlaySceneController::UpdateComplete};
    }
    GlobalService::Instance().isGamePlay = false;
}

void GamePlaySceneController::OnFirstFrame() {
    const auto& flow = ConfigManager::Instance().GameConfigsFrb().TutorialFlow;
    ignoreFirstCb_ = flow && flow->phases;
    ChangeLoadingSong::SetCountIndexLoadingNormal();
    ChangeLoadingSong::SetCountLoadingChangeSong();
}

// --- the song

void GamePlaySceneController::LoadSong() {
    if (songLdState_ == LoadingStatus::Loading) return;
    songProgress_ = 0;
    songLdState_ = LoadingStatus::Loading;
    startLoadingTime_ = engine::TheClock().Real();
    levelLoader->DownLoadAndCacheSongData(songItem);
}

void GamePlaySceneController::LoadSong_OnProgress(float progress) {
    songProgress_ = progress;
    UpdateProgress();
}

void GamePlaySceneController::LoadSong_UpdateStatus(bool isProcessing, const std::string& info) {
    if (!isProcessing) return;
    currentMessage_ = info;
    OnLoadingInfoUpdated()(currentPercent_, info, false);
}

void GamePlaySceneController::LoadSong_OnError(const std::string& error) {
    songProgress_ = 0;
    songLdState_ = LoadingStatus::Error;
    UpdateError(error);
    const auto time = static_cast<float>(engine::TheClock().Real() - startLoadingTime_);
    AnalyticsHelper::LogLoadingResult("song_select_loading", *songItem, time, "fail");
}

void GamePlaySceneController::LoadSong_OnComplete(const NoteList& notes, const SongPtr& song,
                                                  engine::Ref<engine::Clip> clip) {
    if (song->IsHaveStartEndTime()) {
        for (const NotePtr& note : notes) {
            note->timeAppear -= song->startTime;
            note->timeAppearScaleApplied -= song->startTime;
        }
    }
    notesData_ = notes;
    clip_ = clip;
    songLdState_ = LoadingStatus::Loaded;
    songProgress_ = 1;
    const auto time = static_cast<float>(engine::TheClock().Real() - startLoadingTime_);
    AnalyticsHelper::LogLoadingResult("song_select_loading", *song, time, "success");
    UpdateComplete();
}

void GamePlaySceneController::OnMidiParsed(const MidiParsedSignal& signal) {
    isShaderPrewarmDone_ = false;
    PrewarmShaders(signal.NoteTypes).Then([self = engine::Ref(*this)] {
        if (!self) return;
        self->isShaderPrewarmDone_ = true;
        self->UpdateComplete();
    });
}

// --- what the player is told

void GamePlaySceneController::UpdateProgress() {
    const float part = loadSongWeight * songProgress_ + (1 - loadSongWeight) * cosmetics->themeProgress;
    currentPercent_ = static_cast<float>(engine::RoundToEven(part * 10000)) / 100;
    OnLoadingInfoUpdated()(currentPercent_, currentMessage_, false);
}

void GamePlaySceneController::UpdateError(const std::string& error) {
    currentMessage_ = error.empty() ? "Unknown error!" : error;
    OnLoadingInfoUpdated()(currentPercent_, currentMessage_, true);
}

void GamePlaySceneController::OnClick_Retry() {
    currentMessage_.clear();
    if (songLdState_ == LoadingStatus::Error) LoadSong();
    cosmetics->StartLoad(GlobalService::Instance().actionPhaseThemes);
}

void GamePlaySceneController::OnClick_Home() { SceneManager::OpenScene(Scenes::MergeSceneUI_3); }

// Whichever of song, theme and shaders comes last leads on; what comes again changes nothing.
void GamePlaySceneController::UpdateComplete() {
    if (songLdState_ != LoadingStatus::Loaded || !cosmetics->IsThemesReady() || !isShaderPrewarmDone_) return;
    if (std::exchange(isSetUp_, true)) return;
    currentPercent_ = 100;
    currentMessage_ = "Initializing game";
    OnLoadingInfoUpdated()(currentPercent_, currentMessage_, false);
    SetupGame();
}

}  // namespace game
