/*
 * Runs the bound effect whenever a message announces a song bought for later.
 */
#include "game/songlists/commerce/EffectMoveInSonglist.h"

namespace game {

void EffectMoveInSonglist::OnEnabled() {
    messages_.Add(MessageBusType::PlayEffectShopBuySong, {*this, [this](const Message&) { run(); }});
}

}  // namespace game
