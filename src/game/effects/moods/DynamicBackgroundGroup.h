#pragma once
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listener.h"

namespace engine {
class Sprite;
}  // namespace engine

namespace game {

// Keeps one background for each mood, its children unless data lists them, and switches between them with their intro
// and outro animations. A switch that is asked for while another one runs is dropped.
class DynamicBackgroundGroup : public Listener, public Injected<DynamicBackgroundGroup> {
public:
    std::vector<engine::Ref<engine::Entity>> backgroundPool;
    bool expectAnimator = true;
    std::string outroTrigger = "out", introTrigger = "in";
    bool newBackgroundOnTop = true;  // without animators
    int defaultOrder = -149, onTopOrder = -148;
    int currentIndex = 0;

    void Construct(SignalBus* signalBus) { _signalBus = signalBus; }
    // Gives downloaded pictures to the backgrounds' children "BackgroundStatic" and "BackgroundTransition".
    void ApplyAssets(const std::vector<engine::Ref<engine::Sprite>>& ThemeBackgroundSprites);
    DESCRIBED(DynamicBackgroundGroup, backgroundPool, expectAnimator, outroTrigger, introTrigger, newBackgroundOnTop,
              defaultOrder, onTopOrder, currentIndex)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnMoodChange(const Message& message);
    void OnReplay();
    int Resolve(int mood) const;
    void Force(int index);
    void Stack(engine::Entity& background, bool onTop) const;
    engine::Routine SwitchTo(int index);

    SignalBus* _signalBus = nullptr;
    engine::Started switching_;
    bool isFirstInit = true;  // the first mood is placed at once and not announced again
};

}  // namespace game
