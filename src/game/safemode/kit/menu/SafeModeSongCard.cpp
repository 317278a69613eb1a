/*
 * Turns a tap on a card into one scene load: it raises the click event, records the chosen song
 * before anything loads, then waits and opens the target scene.
 */
#include "game/safemode/kit/menu/SafeModeSongCard.h"

#include "engine/ui/widgets/Button.h"
#include "game/safemode/kit/SafeModeEventManager.h"
#include "game/safemode/kit/SafeModeSceneManager.h"
#include "game/safemode/kit/songs/SafeModeGlobalService.h"

namespace game::safemode {

void SafeModeSongCard::OnCreated() {
    if (_button) _button->clicked += {this, &SafeModeSongCard::OnCardClicked};
}

void SafeModeSongCard::OnCardClicked() {
    if (std::exchange(isOpening_, true)) return;  // a second tap would open the play twice
    SafeModeEventManager::RaiseEvent(SafeModeEventID::SongCardClicked);
    SafeModeGlobalService::CurrentSongName() = songName;
    Start(PlaySongWithDelay());
}

engine::Routine SafeModeSongCard::PlaySongWithDelay() {
    co_await engine::Seconds(delayBeforePlay);
    // A false result unlocks the card for another tap, while true keeps it locked.
    isOpening_ = co_await SafeModeSceneManager::LoadSceneAsyncRemote(targetScene);
}

}  // namespace game::safemode
