#include "game/safemode/brawnlark/play/GameManager.h"

#include "engine/host/App.h"
#include "engine/scene/Entity.h"
#include "game/safemode/brawnlark/sound/MusicAndSoundsManager.h"
#include "game/safemode/kit/SafeModeSceneManager.h"

namespace game::brawnlark {

void GameManager::OnFirstFrame() {
    safemode::SafeModeEventManager::Subscribe(safemode::SafeModeEventID::OnGameEnd, {this, &GameManager::OnGameEnd});
    fader->SetActive(false);
    engine::TheApp().frameRate = 120;
}

void GameManager::OnGameEnd(const safemode::EventData& data) {
    if (!data.empty() && !std::exchange(loadingEndScene, true)) Start(LoadEndScene());
}

engine::Routine GameManager::LoadEndScene() {
    fader->SetActive(true);
    MusicAndSoundsManager::FadeOutMusic(1);
    co_await engine::Seconds(1);
    safemode::SafeModeSceneManager::LoadSceneAsyncRemote(safemode::SafeModeSceneName::Brawnlark_End);
}

}  // namespace game::brawnlark
