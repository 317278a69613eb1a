#pragma once
#include "engine/scene/Component.h"
#include "game/kit/container/Injected.h"

namespace game {

class AdBreak;
class ITransitionManager;
class SignalBus;

// The ways out of the play scene.
class PlayExits : public engine::Component, public Injected<PlayExits> {
public:
    engine::Ref<AdBreak> adBreak;

    void Construct(Container& scope, SignalBus* signalBus, ITransitionManager* transitionManager) {
        scope_ = &scope;
        signalBus_ = signalBus;
        transitions_ = transitionManager;
    }
    void GoHome();            // without having played
    void GoHomeWithPay();     // pays what was earned without showing a result
    void BeginAgain() const;  // plays the song again, without showing a result
    static void LeaveForcedTutorial();
    static void GoToResultScene();  // or home, where that shows results
    void GoToEventScene();          // or home, in a build without it

    DESCRIBED(PlayExits, adBreak)

private:
    void BackToMainMenu() const;
    engine::Task<> OpenEventScene();

    Container* scope_ = nullptr;
    SignalBus* signalBus_ = nullptr;
    ITransitionManager* transitions_ = nullptr;  // outlives the scene
};

}  // namespace game
