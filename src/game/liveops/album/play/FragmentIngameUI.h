#pragma once
#include "game/kit/container/Injected.h"
#include "game/kit/signals/SubscriptionBag.h"

namespace engine {
class Label;
class RectBox;
}  // namespace engine

namespace game {

class IArtistCollectionManager;
class SignalBus;
struct GamePlayStartSignal;
struct OnArtistCollectionFragmentHitSignal;

// Counts the fragments of a play at the screen's edge, and puts each one into the pack at once.
class FragmentIngameUI : public engine::Component, public Injected<FragmentIngameUI> {
public:
    engine::Ref<engine::RectBox> _targetTransform, _showPos, _hidePos;  // the panel, and where it is seen and not
    engine::Ref<engine::Label> _fragmentText;

    void Construct(SignalBus& signalBus, IArtistCollectionManager* manager) {
        _signalBus = &signalBus;
        _manager = manager;
    }
    DESCRIBED(FragmentIngameUI, _targetTransform, _showPos, _hidePos, _fragmentText)

private:
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDestroyed() override { subscriptions_.Dispose(); }
    void SubscribeEvents();
    void OnGameStart(const GamePlayStartSignal&);
    void OnFragmentHit(const OnArtistCollectionFragmentHitSignal&) { AddFragment(); }
    void AddFragment();

    SignalBus* _signalBus = nullptr;
    IArtistCollectionManager* _manager = nullptr;
    SubscriptionBag subscriptions_;
    bool hasStarted_ = false;
};

}  // namespace game
