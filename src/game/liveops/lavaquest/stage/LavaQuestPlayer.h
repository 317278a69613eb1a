#pragma once
#include "engine/motion/Sequence.h"
#include "engine/scene/Entity.h"
#include "engine/time/Task.h"
#include "game/liveops/lavaquest/stage/LavaLine.h"

namespace game {

// A runner on the lake, the player or a rival: a face in a frame with feet.
class LavaQuestPlayer : public engine::Component {
public:
    engine::Ref<engine::SpriteRenderer> _spriteRendererAvatar, _spriteRendererFrame;
    engine::Ref<engine::Sprite> _playerFrame, _botFrame;
    float _faceWidth = 0.33f;  // of a rival's; the player's own is a tenth larger, like its frame
    float _jumpHeight = 1.2f, _jumpDuration = 0.5f;
    engine::Ref<engine::Entity> _splashEffect;
    float _submergeDuration = 1.2f, _submergeDistance = 0.23f;
    float _curvePower = 2;
    float _soundVolume = 0.5f;

    void Initialize(bool isPlayer, std::string avatarIndex);
    engine::Task<> SetAvatar(std::string avatarId);
    void PlayAnimationAppear();
    void DoJump(engine::Vec2 targetPosition, bool isFailJump);  // one that fails ends in the lava
    void DiveIntoWater();
    void Restore();  // out of the lava again
    bool IsPlayer() const { return _isPlayer; }
    float JumpDuration() const { return _jumpDuration; }
    const std::string& AvatarIndex() const { return _avatarIndex; }
    DESCRIBED(LavaQuestPlayer, _spriteRendererAvatar, _spriteRendererFrame, _playerFrame, _botFrame, _faceWidth,
              _jumpHeight, _jumpDuration, _splashEffect, _submergeDuration, _submergeDistance, _curvePower,
              _soundVolume)

private:
    void OnCreated() override;
    void OnDestroyed() override;
    void DoScaleBubble();
    void PlaySubmergeAnimation();
    void SetSubmerge(float part) const;

    bool _isPlayer = false;
    std::string _avatarIndex;
    engine::Vec3 _bodyPosition{0};
    engine::Tween _appearTween, _jumpTween, _submergeSequence;
    engine::Ref<engine::Entity> _body;  // face and frame
};

}  // namespace game
