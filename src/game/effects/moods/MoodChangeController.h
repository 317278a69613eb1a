#pragma once
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listener.h"
#include "game/themes/core/ThemeServices.h"

namespace engine {
class Animator;
class Particles;
}  // namespace engine

namespace game {

class MoodChangeTransition;
struct VfxToggleSignal;

// Shows one effect for each mood, a transition between them, and one effect for each star. It rests while the
// progressive layers take its place.
class MoodChangeController : public Listener, public Injected<MoodChangeController> {
public:
    engine::Ref<engine::Animator> anim;                   // plays the transition, at the speed of the round
    std::vector<engine::Ref<engine::Entity>> moodEffect;  // the first one is for mood 1
    engine::Ref<engine::Entity> moodFever, initialMoodChange;
    std::vector<engine::Ref<engine::Entity>> starEffect;
    engine::Ref<engine::Particles> particleTransition;  // for stars
    engine::Ref<MoodChangeTransition> moodChangeTransition;
    engine::Ref<engine::Entity> _bgEffect, _moodEffectParent;

    void Construct(SignalBus* signalBus, IThemeManager* themeManager);
    void PlayTransitionEffect(bool isPlayAnimation) const;
    DESCRIBED(MoodChangeController, anim, moodEffect, moodFever, initialMoodChange, starEffect, particleTransition,
              moodChangeTransition, _bgEffect, _moodEffectParent)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnMoodChange(const Message& message);
    void OnFeverColor(const Message& message);
    void OnStarChange(int star, bool);
    void OnVfxToggle(const VfxToggleSignal& signal);
    void OnCreativeThemeChange(const Message& message);
    std::string ThemeId() const;
    bool IsDark() const;
    bool FeverCovers(int effect) const;  // the fever background takes the place of that effect

    SignalBus* _signalBus = nullptr;
    engine::Ref<IThemeManager> _themeManager;
    int idxBck = 0;  // the effect that is shown, or is to come back after the fever
    bool firstTimePlay = true, ignoreFeverMess = false;
};

}  // namespace game
