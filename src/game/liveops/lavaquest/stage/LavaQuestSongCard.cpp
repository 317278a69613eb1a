#include "game/liveops/lavaquest/stage/LavaQuestSongCard.h"

#include "engine/scene/Entity.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Button.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/liveops/lavaquest/LavaQuestService.h"
#include "game/liveops/lavaquest/stage/LavaQuestScreenController.h"
#include "game/liveops/lavaquest/stage/LavaQuestSoundManager.h"
#include "game/songlists/SongCover.h"
#include "game/songlists/difficulty/DifficultyTag.h"
#include "game/songs/SongTitle.h"
#include "game/songs/play/StartPlay.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/states/VisualState.h"
#include "game/ui/text/MoveTextBox.h"

namespace game {

void LavaQuestSongCard::OnCreated() {
    _playButton->clicked += {this, &LavaQuestSongCard::OnPlayButtonClicked};
    if (_previewButton) _previewButton->clicked += {this, &LavaQuestSongCard::OnPreviewButtonClicked};
}

void LavaQuestSongCard::OnFrame() { _playButton->SetInteractable(!IsBlockButtonPlay && _configSongModel); }

void LavaQuestSongCard::Show(int currentMilestone) {
    Owner().SetActive(true);
    Initialize(currentMilestone);
    SetupAnimComplete(false);
}

void LavaQuestSongCard::Initialize(int currentMilestone) {
    const SongPtr song = _configSongModel = _lavaQuestService->GetCurrentSong(currentMilestone);
    for (engine::Entity* part : Owner().Children()) part->SetActive((part == _waiting.Get()) != (song != nullptr));
    loading_.End();
    if (!song) {
        loading_ = Start(InitializeWhenLoaded(currentMilestone));
        return;
    }
    _songNameText->SetText(TitleOf(*song));
    _artistNameText->SetText(ArtistOf(*song));
    _stageText->text = LocalizationData::Fill(
        "lava.stage", {{"{0}", currentMilestone + 1}, {"{1}", _lavaQuestService->TotalMilestones()}});
    _coverImage->Show(song);
    if (!_songTagScript) return;
    SongList versions{song};
    if (song->SubSongs && Singleton::FeatureConfig().MultiDifficultyConfig.IsEnabled())
        versions.insert(versions.end(), song->SubSongs->begin(), song->SubSongs->end());
    _songTagScript->UpdateUI(versions);
}

engine::Routine LavaQuestSongCard::InitializeWhenLoaded(int currentMilestone) {
    co_await _lavaQuestService->SongsLoaded();
    if (_lavaQuestService->GetCurrentSong(currentMilestone)) Initialize(currentMilestone);
}

void LavaQuestSongCard::SetupAnimComplete(bool isComplete) const {
    if (_completeState) _completeState->SetState(isComplete ? 1 : 0);
    if (isComplete) LavaQuestScreenController::TryPlaySound(LavaQuestSoundName::SongComplete, 1);
}

void LavaQuestSongCard::OnPlayButtonClicked() {
    LavaQuestScreenController* lake = LavaQuestScreenController::Instance();
    if (IsBlockButtonPlay || !_configSongModel || !_lavaQuestService->IsRunning() || !lake || !lake->TryLeave()) return;
    IsBlockButtonPlay = true;
    const LavaQuestModel& model = _lavaQuestService->CurrentModel();
    _lavaQuestService->Analytic().LogScreenClick(model.SessionId, model.CurrentMilestone + 1, "play");
    _lavaQuestService->BeginSong();
    StartPlay(_configSongModel,
              {.mode = GAME_PLAY_MODE::LAVA_QUEST,
               .from = "lava_quest",
               .transition = PlayTransition::Cover,
               .after = [song = _configSongModel] { AnalyticsHelper::LogSongClick(*song, "normal"); }});
}

void LavaQuestSongCard::OnPreviewButtonClicked() {
    const LavaQuestScreenController* lake = LavaQuestScreenController::Instance();
    if (!_configSongModel || !lake || !lake->SoundManager) return;
    _isPreviewing = !_isPreviewing;
    if (_isPreviewing) lake->SoundManager->PlayPreviewSong(_configSongModel);
    else lake->SoundManager->StopPreviewSong();
    if (_visualState) _visualState->SetState(_isPreviewing ? 1 : 0);
}

}  // namespace game
