#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"
#include "game/kit/container/Injected.h"

namespace engine {
class Clip;
}

namespace game {

class SignalBus;
class StarGroupUI;
class StartCardUGUI;
struct GameplayReadySignal;
struct ReplaySignal;

// Presents the song until the player begins; comes back when it is played anew.
class StartingScreenController : public engine::Component, public Injected<StartingScreenController> {
public:
    engine::Ref<StartCardUGUI> startCardUGUI;
    engine::Ref<StarGroupUI> starGroupUI;
    engine::Ref<engine::Entity> infoGroup;  // seen with the card
    std::vector<engine::Ref<engine::Component>> introAnimators;
    std::map<std::string, engine::Ref<engine::Clip>> sfxClips;
    engine::Vec2 offscreenAnchorMin{0.5f, 1.7f}, offscreenAnchorMax{0.5f, 1.7f};  // where the card goes
    float animationDuration = 0.5f;
    float delayBeforeAnimation = 0.2f;

    void Construct(SignalBus* signalBus) { signalBus_ = signalBus; }
    void PlaySFX(const std::string& sfxName);

    DESCRIBED(StartingScreenController, startCardUGUI, starGroupUI, infoGroup, introAnimators, sfxClips,
              offscreenAnchorMin, offscreenAnchorMax, animationDuration, delayBeforeAnimation, PlaySFX)

private:
    void OnCreated() override;
    void OnDestroyed() override;
    void OnGameplayReady(const GameplayReadySignal& signal);
    void OnGameStart(int loop);
    void OnReplay(const ReplaySignal& signal);
    engine::Routine ShowCard();
    void SetShown(bool card, bool info) const;

    SignalBus* signalBus_ = nullptr;
    engine::Started showing_;
    engine::Vec2 initialAnchorMin_{0}, initialAnchorMax_{0};
};

}  // namespace game
