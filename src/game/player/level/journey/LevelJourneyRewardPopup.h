#pragma once
#include "engine/scene/Component.h"
#include "game/kit/container/Injected.h"
#include "game/player/level/LevelSignals.h"

namespace engine {
class Clip;
class ScrollView;
}  // namespace engine

namespace game {

// A panel that lists rewards within a screen, each by the view of its kind.
class LevelJourneyRewardPopup : public engine::Component, public Injected<LevelJourneyRewardPopup> {
public:
    engine::Ref<engine::Entity> _container;
    engine::Ref<engine::ScrollView> _scrollRect;
    int _scrollTriggerAmount = 3;  // more than these scroll
    engine::Ref<engine::Clip> _openSound;

    void Construct(Container& resolver) { resolver_ = &resolver; }
    void Show(const RewardItemList& rewardData);
    void ClearRewardItem() const;
    void Close();
    void OnClaimButtonClicked() { Close(); }
    DESCRIBED(LevelJourneyRewardPopup, _container, _scrollRect, _scrollTriggerAmount, _openSound, Close,
              OnClaimButtonClicked)

private:
    Container* resolver_ = nullptr;
};

}  // namespace game
