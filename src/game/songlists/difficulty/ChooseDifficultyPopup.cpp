#include "game/songlists/difficulty/ChooseDifficultyPopup.h"

#include "game/analytics/AnalyticsHelper.h"
#include "game/audio/AudioEffectManager.h"
#include "game/kit/logging/LogV2.h"
#include "game/rewards/items/GlobalItemRewardSongItem.h"
#include "game/songlists/difficulty/DifficultySelectionUI.h"
#include "game/ui/states/VisualState.h"

namespace game {

void ChooseDifficultyPopup::OnSet(const engine::Any& given) {
    const auto* asked = given.Find<ChooseDifficultyPopupData>();
    if (!asked || asked->Difficulties.empty())
        return LogV2::LogError("ChooseDifficultyPopup.OnSet: data is not a ChooseDifficultyPopupData");
    asked_ = *asked;
    const SongPtr parent = asked_.Difficulties.front()->ParentSong.lock();
    heading->Show(parent ? parent : asked_.Difficulties.front());
    look->SetState(asked_.CurrentSong->IsDeluxeSong ? 1 : 0);
    AudioEffectManager::Instance().PlaySoundOneShot(_openPopupAudioClip);
    AudioEffectManager::Instance().FadePreviewSongVolume(0.25f, 0.2f);
    if (asked_.OnShowCallback) asked_.OnShowCallback();
}

void ChooseDifficultyPopup::OnEnableFS() {
    if (!asked_.CurrentSong) return;
    _difficultySelectionUI->Setup(asked_.CurrentSong, asked_.Difficulties, asked_.ShowEndlessModeButton, {},
                                  {this, &ChooseDifficultyPopup::Choose},
                                  {this, &ChooseDifficultyPopup::OnEndlessModeButtonClicked});
}

void ChooseDifficultyPopup::ClosePopup() {
    if (isClosing || _difficultySelectionUI->IsProcessingClick()) return;
    if (heading->Song()) AnalyticsHelper::LogMultiDiffPopupClick(*heading->Song(), "", "close");
    AudioEffectManager::Instance().FadePreviewSongVolume(1, 0.2f);
    Answer(asked_.OnCloseCallback);
}

}  // namespace game
