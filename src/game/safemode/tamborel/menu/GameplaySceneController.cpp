/*
 * Changes between menu and game behind a loading cover. The events of GameplayController bring up
 * the cover with Switch as its callback, and Switch exchanges the screens and takes the cover away
 * again. The class also refits lanes, spawn points and beach when the screen changes.
 */
#include "game/safemode/tamborel/menu/GameplaySceneController.h"

#include "engine/base/Log.h"
#include "engine/draw/Screen.h"
#include "engine/files/Settings.h"
#include "engine/host/App.h"
#include "engine/input/Input.h"
#include "game/safemode/tamborel/field/LaneController.h"
#include "game/safemode/tamborel/field/SpawnerController.h"
#include "game/safemode/tamborel/menu/GameplayUI.h"
#include "game/safemode/tamborel/menu/LoadingUI.h"
#include "game/safemode/tamborel/menu/MenuUI.h"
#include "game/safemode/tamborel/play/GameplayController.h"
#include "game/safemode/tamborel/play/ScoreCounter.h"

namespace game::tamborel {

void GameplaySceneController::OnCreated() {
    engine::TheApp().frameRate = 60;
    // The screen may not change again after this, so the lanes are laid out once here and not only
    // in Fit.
    _laneController->Init(*_camera);
    engine::TheScreen().changed += {this, &GameplaySceneController::Fit};
    _menuUI->OnInitSongList += {this, &GameplaySceneController::OnInitSongList};
}

void GameplaySceneController::OnFirstFrame() {
    GameplayController* play = GameplayController::Instance();
    // Without a GameplayController neither event is attached, and the scene then has no switch
    // between menu and game.
    if (!play) return;
    play->GameEndEvent += {this, &GameplaySceneController::OnGameEnd};
    play->LoadGameplayEvent += {this, &GameplaySceneController::OnLoadGameplay};
}

// The phone may still be turned when the scene is made, and a window can be resized.
void GameplaySceneController::Fit() {
    // Fruit in the air keeps the target it got at its start; the new points count for fruit
    // spawned later.
    _laneController->Init(*_camera);
    const GameplayController* play = GameplayController::Instance();
    if (!play) return;
    play->_spawnerController->UpdateAllSpawnersFromConfigs();
    play->FitBeach();
}

void GameplaySceneController::OnInitSongList() {
    // The menu is shown from the callback, so LoadingUI decides when it appears.
    _loadingUI->ShowLoading(false, {*this, [this] { _menuUI->Show(true); }});
}
void GameplaySceneController::OnLoadGameplay() {
    _loadingUI->ShowLoading(true, {*this, [this] { Switch(false); }});
}
void GameplaySceneController::OnGameEnd() {
    _loadingUI->ShowLoading(true, {*this, [this] { Switch(true); }});
}

// Runs as the cover's callback in both directions: true clears the field and the score and shows
// the menu, false hides the menu and shows the game's display.
void GameplaySceneController::Switch(bool toMenu) {
    GameplayController& play = *GameplayController::Instance();
    if (toMenu) {
        play._spawnerController->Clear();  // a tap on fruit that is left over would count for the next song
        play._scoreCounter->Reset();
    }
    _menuUI->Show(toMenu);
    if (_gameplayUI) _gameplayUI->Owner().SetActive(!toMenu);
    _loadingUI->ShowLoading(false);
}

// For testers: S moves the cover, A plays by itself.
void GameplaySceneController::OnFrame() {
    // This setting guards both keys, as the keyboard check of GameplayController is called only
    // below it.
    if (!engine::TheSettings().Bool("developer.keys")) return;
    if (GameplayController* play = GameplayController::Instance()) play->CheckKeyboardInput();
    if (!engine::TheInput().Down(engine::Key::S)) return;
    // Each press reverses the cover's present state, whoever set it.
    _loadingUI->ShowLoading(!_loadingUI->IsShowed(), [] { engine::Log("Show loading complete"); });
}

}  // namespace game::tamborel
