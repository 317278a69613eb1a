#include "game/liveops/lavaquest/stage/LavaQuestStageNode.h"

#include "engine/motion/TweenValue.h"

namespace game {

using engine::Ease;

constexpr float kBetweenRunners = 0.01f;  // towards the camera

void LavaQuestStageNode::OnCreated() {
    _originalPosition = Picture().LocalPosition();
    _originalScale = Picture().LocalScale();
    if (_rewardItem) _rewardItem->Owner().SetActive(false);
}

void LavaQuestStageNode::Initialize(std::vector<LavaQuestRewardData> rewardData) {
    _rewards = std::move(rewardData);
    if (!_rewardItem || !HasReward()) return;
    _rewardItem->Owner().SetActive(true);
    _rewardItem->Initialize(_rewards.front());
}

void LavaQuestStageNode::CheckMarkAsClaimed() {
    _rewards.clear();
    if (_rewardItem) _rewardItem->Owner().SetActive(false);
}

void LavaQuestStageNode::Adopt(engine::Entity& runner, std::size_t siblingIndex) const {
    runner.SetParent(PlayerParent.Get());
    runner.SetSiblingIndex(siblingIndex);
    float z = 0;
    for (engine::Entity* one : PlayerParent->Children()) {
        const engine::Vec3 at = one->LocalPosition();
        one->SetLocalPosition({at.x, at.y, z -= kBetweenRunners});
    }
}

void LavaQuestStageNode::PlayBounceAnimation(float delay) {
    _bounceTween.Kill();
    engine::Sequence bounce;
    bounce.Wait(delay * 0.7)
        .Append(
            engine::MoveLocalYTo(Picture(), _originalPosition.y - _sinkDistance, _sinkDuration).SetEase(Ease::InQuad))
        .Append(engine::MoveLocalYTo(Picture(), _originalPosition.y, _bounceDuration).SetEase(Ease::OutQuad));
    _bounceTween = bounce.SetLife(*this);
}

void LavaQuestStageNode::SetSubmerge(float part) {
    _submerge = part;
    LavaLine{.curvePower = _curvePower}.Submerge(*_renderer, part);
}

engine::Tween LavaQuestStageNode::SubmergeTo(float part) {
    return engine::TweenOf<float>(
        *this, [this] { return _submerge; }, [this](const float& now) { SetSubmerge(now); }, part, _submergeDuration);
}

void LavaQuestStageNode::SetSubmergedState() {
    Picture().SetLocalPosition(_originalPosition - engine::Vec3(0, _submergeDistance, 0));
    Picture().SetLocalScale(_originalScale * LavaLine::kSunkenScale);
    SetSubmerge(1);
    if (_rewardItem) _rewardItem->Owner().SetActive(false);
}

void LavaQuestStageNode::Appear() {
    Owner().SetActive(true);
    _submergeSequence.Kill();
    SetSubmergedState();
    if (_rippleEffect) _rippleEffect->SetActive(true);
    engine::Sequence emerge;
    emerge.Append(SubmergeTo(0).SetEase(Ease::OutQuad))
        .Join(engine::MoveLocalYTo(Picture(), _originalPosition.y, _submergeDuration).SetEase(Ease::OutBack))
        .Join(engine::ScaleTo(Picture(), _originalScale, _submergeDuration).SetEase(Ease::OutBack));
    _submergeSequence = emerge.SetLife(*this);
    if (HasReward()) PlayAnimRewardAppear();
}

void LavaQuestStageNode::Disappear() {
    if (_splashEffect) _splashEffect->SetActive(true);
    _submergeSequence.Kill();
    engine::Sequence sink;
    sink.Append(SubmergeTo(1).SetEase(Ease::InQuad))
        .Join(engine::MoveLocalYTo(Picture(), _originalPosition.y - _submergeDistance, 0.8 * _submergeDuration)
                  .SetEase(Ease::InQuad))
        .Join(engine::ScaleTo(Picture(), _originalScale * LavaLine::kSunkenScale, _submergeDuration)
                  .SetEase(Ease::InQuad))
        .Wait(2)
        .Call({*this, [this] { Owner().SetActive(false); }});
    _submergeSequence = sink.SetLife(*this);
}

void LavaQuestStageNode::PlayAnimRewardAppear() const {
    if (!_rewardItem) return;
    _rewardItem->Owner().SetActive(true);
    engine::ScaleTo(_rewardItem->Owner(), 1, 0.5).From(engine::Vec3(0)).SetEase(Ease::OutBack);
}

}  // namespace game
