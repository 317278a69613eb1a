/*
 * Shows the comic pages one by one and then loads the game scene. Enabling the view opens the
 * first page, and each further call of LoadNextTutorial opens another; the call after the last
 * page chooses the song and starts the loading.
 */
#include "game/safemode/brawnlark/play/TutorialView.h"

#include "engine/scene/Entity.h"
#include "game/safemode/brawnlark/sound/SongData.h"
#include "game/safemode/kit/SafeModeEventManager.h"
#include "game/safemode/kit/SafeModeSceneManager.h"
#include "game/safemode/kit/songs/SafeModeGlobalService.h"

namespace game::brawnlark {

void TutorialView::OnCreated() {
    for (const auto& page : tutorialPanels) page->SetActive(false);
}
void TutorialView::OnEnabled() {
    tutorialIndex = 0;
    LoadNextTutorial();
}

void TutorialView::LoadNextTutorial() {
    // Earlier pages stay active. With no pages at all, enabling the view leads straight to the
    // game.
    if (tutorialIndex < tutorialPanels.size()) return tutorialPanels[tutorialIndex++]->SetActive(true);
    safemode::SafeModeEventManager::RaiseEvent(safemode::SafeModeEventID::SongCardClicked);
    safemode::SafeModeGlobalService::SetCurrentSongData(songData->SafeModeSongData);
    // Further taps during the wait get here again; the flag keeps them from starting a second
    // load.
    if (!std::exchange(loadingGame, true)) Start(LoadGame());
}
engine::Routine TutorialView::LoadGame() {
    co_await engine::Seconds(0.2);
    safemode::SafeModeSceneManager::LoadSceneAsyncRemote(safemode::SafeModeSceneName::Brawnlark_GamePlay);
}

}  // namespace game::brawnlark
