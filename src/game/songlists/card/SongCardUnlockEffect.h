#pragma once
#include "engine/base/events/Event.h"
#include "engine/scene/Component.h"
#include "game/kit/bus/MessageBus.h"

namespace game {

class SongCardUGUI;

// A card's part in the effect that celebrates a song that was won: it sounds, sparkles and opens.
class SongCardUnlockEffect : public engine::Component {
public:
    engine::Ref<SongCardUGUI> _songCardUGUI;
    engine::Event<> _onSongUnlocked;
    DESCRIBED(SongCardUnlockEffect, _songCardUGUI, _onSongUnlocked)

private:
    void OnEnabled() override;
    void OnDisabled() override { messages_.Clear(); }
    void OnPlayEffect(const Message& message);
    MessageSubscriptions messages_;
};

}  // namespace game
