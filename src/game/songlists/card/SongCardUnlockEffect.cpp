/*
 * Answers the announcement that a won song should be celebrated. A message counts only when it
 * carries the id of the song this card shows now, so the other cards stay still.
 */
#include "game/songlists/card/SongCardUnlockEffect.h"

#include "engine/base/text/Format.h"
#include "game/audio/AudioEffectManager.h"
#include "game/kit/logging/LogV2.h"
#include "game/songlists/card/SongCardUGUI.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

using namespace engine;

void SongCardUnlockEffect::OnEnabled() {
    messages_.Add(MessageBusType::SongUnlockPlayEffect, {this, &SongCardUnlockEffect::OnPlayEffect});
}

void SongCardUnlockEffect::OnPlayEffect(const Message& message) {
    const int* id = message.data.Find<int>();
    const SongPtr song = _songCardUGUI ? _songCardUGUI->ConfigSongModel() : nullptr;
    if (!id || !song || song->id != *id) return;
    LogV2::Log(Format("Playing unlock effect for song ID: {0}", *id));
    AudioEffectManager::Instance().PlayUnlockSongSound();
    // The song has its record before the message goes out, so this refresh can already draw it as
    // unlocked.
    _songCardUGUI->RefreshItemView();
    _onSongUnlocked();
    // A card that is already open is left as it is.
    if (!_songCardUGUI->IsExpanding()) _songCardUGUI->FocusOnSongCard();
}

}  // namespace game
