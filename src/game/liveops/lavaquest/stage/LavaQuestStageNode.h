#pragma once
#include "engine/motion/Sequence.h"
#include "engine/scene/Entity.h"
#include "game/liveops/lavaquest/stage/LavaLine.h"
#include "game/liveops/lavaquest/stage/LavaQuestRewardItem.h"

namespace game {

// A platform of the lake: the quay, or a drum. It emerges, gives way to who lands on it, and sinks.
class LavaQuestStageNode : public engine::Component {
public:
    std::vector<engine::Ref<engine::Entity>> _dropPoints;  // in the lava beside it; the second is the player's
    engine::Ref<engine::Entity> _sharkPoint;               // where the shark waits, next to the player's
    engine::Ref<LavaQuestRewardItem> _rewardItem;
    engine::Ref<engine::SpriteRenderer> _renderer;
    engine::Ref<engine::Entity> _splashEffect, _rippleEffect;
    float _sinkDistance = 0.3f, _sinkDuration = 0.2f, _bounceDuration = 0.4f;
    float _submergeDistance = 0.23f, _submergeDuration = 1.2f;
    float _curvePower = 2;
    engine::Ref<engine::Entity> PlayerParent;

    void Initialize(std::vector<LavaQuestRewardData> rewardData);
    bool HasReward() const { return !_rewards.empty(); }
    void CheckMarkAsClaimed();
    // Puts a runner on this platform. Those with a higher index are drawn over the others.
    void Adopt(engine::Entity& runner, std::size_t siblingIndex) const;

    void PlayBounceAnimation(float delay);
    void Appear();
    void Disappear();
    void PlayAnimRewardAppear() const;
    const std::vector<engine::Ref<engine::Entity>>& DropPoints() const { return _dropPoints; }
    DESCRIBED(LavaQuestStageNode, _dropPoints, _sharkPoint, _rewardItem, _renderer, _splashEffect, _rippleEffect,
              _sinkDistance, _sinkDuration, _bounceDuration, _submergeDistance, _submergeDuration, _curvePower,
              PlayerParent)

private:
    void OnCreated() override;
    void SetSubmergedState();
    void SetSubmerge(float part);
    engine::Tween SubmergeTo(float part);
    engine::Entity& Picture() const { return _renderer->Owner(); }

    engine::Vec3 _originalPosition{0}, _originalScale{1};
    std::vector<LavaQuestRewardData> _rewards;
    engine::Tween _bounceTween, _submergeSequence;
    float _submerge = 0;
};

}  // namespace game
