#pragma once
#include "engine/scene/Component.h"
#include "game/kit/container/Injected.h"

namespace engine {
class Sprite;
}  // namespace engine

namespace game {

class SignalBus;
struct Message;
struct ReplaySignal;

// Base of backgrounds that change by themselves, whatever their theme's controller does.
class ThemeBackground : public engine::Component, public Injected<ThemeBackground> {
public:
    std::vector<engine::Ref<engine::Sprite>> _backgroundSprites;  // by mood; beyond them the nearest counts

    void Construct(SignalBus* signalBus);
    int ValidateMoodIndex(int mood) const;
    DESCRIBED(ThemeBackground, _backgroundSprites)

protected:
    void OnCreated() override;
    virtual void OnMoodChange(int) {}
    virtual void OnReplay() {}
    engine::Sprite* SpriteOf(int mood) const;

private:
    void OnMoodChangeMessageBus(const Message& message);
    void OnReplaySignal(const ReplaySignal&) { OnReplay(); }
    SignalBus* _signalBus = nullptr;
};

}  // namespace game
