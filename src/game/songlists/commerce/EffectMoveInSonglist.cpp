#include "game/songlists/commerce/EffectMoveInSonglist.h"

namespace game {

using namespace engine;

void EffectMoveInSonglist::OnEnabled() {
    messages_.Add(MessageBusType::PlayEffectShopBuySong, {*this, [this](const Message&) { run(); }});
}

}  // namespace game
