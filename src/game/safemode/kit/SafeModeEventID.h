#pragma once
#include "engine/base/types/Type.h"

namespace game::safemode {

// What the parts of a small game tell each other, with what comes along.
enum class SafeModeEventID : int {
    LoadSongListComplete = 0,
    ClickMenuOptions = 1,
    ClickMenuPlay = 2,
    ClickQuitApp = 3,
    PlayerInput = 4,          // the game's own input value
    LoadLevelComplete = 5,    // SafeModeMidiData, or nothing
    OnMidiNoteTriggered = 6,  // SafeModeNoteData
    OnPlayer = 7,
    OnPlayerAction = 8,  // the game's own input value
    OnNoteHit = 9,       // SafeModeHitData
    OnGameEnd = 10,      // ResultData
    ShowPopup = 11,      // PopupName
    PauseGame = 12,
    ContinueGame = 13,
    RestartGame = 14,
    BackToHome = 15,
    ChangeScene = 16,                 // SafeModeSceneName
    ChangeScreenWithTransition = 17,  // SafeModeScreenName
    SongCardClicked = 18,
    PlaySong = 19,
    OnMidiNoteReleased = 20,
};
DESCRIBED_ENUM(SafeModeEventID, LoadSongListComplete, ClickMenuOptions, ClickMenuPlay, ClickQuitApp, PlayerInput,
               LoadLevelComplete, OnMidiNoteTriggered, OnPlayer, OnPlayerAction, OnNoteHit, OnGameEnd, ShowPopup,
               PauseGame, ContinueGame, RestartGame, BackToHome, ChangeScene, ChangeScreenWithTransition,
               SongCardClicked, PlaySong, OnMidiNoteReleased)

}  // namespace game::safemode
