/*
 * Clears the effect by itself, _duration seconds after it is enabled; with 0 or less no such wait
 * is started.
 */
#include "game/tiles/EnableEffectPlayer.h"

namespace game {

void EnableEffectPlayer::OnEnabled() {
    if (_duration > 0) Start(ClearLater());
}

engine::Routine EnableEffectPlayer::ClearLater() {
    co_await engine::Seconds(_duration);
    Clear();
}

}  // namespace game
