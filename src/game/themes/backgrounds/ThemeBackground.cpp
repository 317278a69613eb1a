/*
 * Passes mood changes from the message bus and replay signals to the hooks of derived backgrounds,
 * and finds the picture for a mood.
 */
#include "game/themes/backgrounds/ThemeBackground.h"

#include "engine/draw/Sprite.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/signals/SignalBus.h"

namespace game {

void ThemeBackground::Construct(SignalBus* signalBus) {
    _signalBus = signalBus;
    if (_signalBus) _signalBus->Subscribe<ReplaySignal>({this, &ThemeBackground::OnReplaySignal});
}

void ThemeBackground::OnCreated() {
    MessageBus::Instance().Subscribe(MessageBusType::MoodChange, {this, &ThemeBackground::OnMoodChangeMessageBus});
}

void ThemeBackground::OnMoodChangeMessageBus(const Message& message) {
    if (const int* mood = message.data.Find<int>()) OnMoodChange(*mood);
}

// With three pictures, mood 5 gives 2 and mood -1 gives 0; an empty list also gives 0, which is no
// valid index there, so SpriteOf tests for that first.
int ThemeBackground::ValidateMoodIndex(int mood) const {
    return std::max(0, std::min(mood, static_cast<int>(_backgroundSprites.size()) - 1));
}

engine::Sprite* ThemeBackground::SpriteOf(int mood) const {
    if (_backgroundSprites.empty()) return nullptr;
    return _backgroundSprites[static_cast<std::size_t>(ValidateMoodIndex(mood))].Get();
}

}  // namespace game
