#pragma once
#include "engine/scene/Component.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/container/Construction.h"
#include "game/kit/container/Injected.h"
#include "game/kit/screens/MergeSceneType.h"

namespace game {

class HomeQuickPlayButton;
class HomeTabButton;
class SignalBus;

// Puts the quick-play button into the middle of the bottom bar. On any other tab than home, a tab button leads back.
class QuickPlayBottomBarButtonAdapter : public engine::Component, public Injected<QuickPlayBottomBarButtonAdapter> {
public:
    engine::Ref<HomeTabButton> _originalHomeTabButton, _quickPlayHomeTabButton;
    engine::Ref<HomeQuickPlayButton> _quickPlayButton;
    float _quickPlayButtonAddonWidth = 12;

    void Construct(SignalBus* signalBus) { signalBus_ = signalBus; }
    DESCRIBED(QuickPlayBottomBarButtonAdapter, _originalHomeTabButton, _quickPlayHomeTabButton, _quickPlayButton,
              _quickPlayButtonAddonWidth)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnDisabled() override { messages_.Clear(); }
    void ShowFor(MergeSceneType tab);

    SignalBus* signalBus_ = nullptr;
    MessageSubscriptions messages_;
};

}  // namespace game
