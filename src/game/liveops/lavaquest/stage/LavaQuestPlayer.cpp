/*
 * Shows one runner and moves it: it pops in, leaps along an arc, and then either squashes on
 * landing or sinks. Leaps and squashes act on the whole object, while sinking lowers and shrinks
 * only _body, which holds the frame. That lets Restore bring a sunken runner back by resetting
 * _body, the lava line and the splash.
 */
#include "game/liveops/lavaquest/stage/LavaQuestPlayer.h"

#include "engine/base/math/Random.h"
#include "engine/motion/TweenValue.h"
#include "game/assets/labels/AddressableAssetsDatabase.h"
#include "game/liveops/lavaquest/stage/LavaQuestScreenController.h"
#include "game/player/PlayerDataService.h"

namespace game {

using engine::Ease;
using engine::Vec2;
using engine::Vec3;

constexpr float kOwnSize = 1.1f;

void LavaQuestPlayer::OnCreated() {
    _body = _spriteRendererFrame->Owner().Parent();
    // Remembered before any dive lowers the body; the sinking and Restore both count from here.
    _bodyPosition = _body->LocalPosition();
}

void LavaQuestPlayer::OnDestroyed() {
    _appearTween.Kill();
    _jumpTween.Kill();
    _submergeSequence.Kill();
}

void LavaQuestPlayer::Initialize(bool isPlayer, std::string avatarIndex) {
    _isPlayer = isPlayer;
    // The player's avatar comes from the player data, and the id passed in is then ignored.
    _avatarIndex = isPlayer ? PlayerDataService::Instance().GetPlayerData().avatarId : std::move(avatarIndex);
    // Not awaited, so the face may arrive later than the frame. _isPlayer has to be set by now, as
    // the size of the face depends on it.
    if (_spriteRendererAvatar && !_avatarIndex.empty()) SetAvatar(_avatarIndex);
    _spriteRendererFrame->sprite = isPlayer ? _playerFrame : _botFrame;
}

engine::Task<> LavaQuestPlayer::SetAvatar(std::string avatarId) {
    const engine::Ref<engine::Sprite> face = co_await AddressableAssetsDatabase::GetAvatar(avatarId);
    if (!face) co_return;
    _spriteRendererAvatar->sprite = face;
    // Dividing by the sprite's own width makes all faces equally wide: a rival's face 1.1 wide is
    // scaled by 0.3 to reach 0.33.
    const float width = _faceWidth * (_isPlayer ? kOwnSize : 1);
    _spriteRendererAvatar->Owner().SetLocalScale(Vec3(width / face->Size().x));
}

void LavaQuestPlayer::PlayAnimationAppear() {
    _appearTween.Kill();
    if (!Active()) return;
    _appearTween = engine::ScaleTo(Owner(), 1, 0.4).From(Vec3(0.2f)).SetEase(Ease::OutBack);
}

// The way is that of the feet alone: who stands before whom is settled by the platform.
void LavaQuestPlayer::DoJump(Vec2 targetPosition, bool isFailJump) {
    const auto sound = engine::TheRandom().Chance(0.5f) ? LavaQuestSoundName::Jump1 : LavaQuestSoundName::Jump2;
    LavaQuestScreenController::TryPlaySound(sound, _soundVolume);
    if (!Active()) return;
    _jumpTween.Kill();
    const Vec2 from(Owner().Position());
    const auto arc = [this, from, targetPosition](const float& way) {
        // The added height is a parabola, 0 at both ends and full in the middle: with a jump
        // height of 1.2 it is 0.9 at a quarter of the way and 1.2 at half.
        const Vec2 at = engine::Mix(from, targetPosition, way) + Vec2(0, _jumpHeight * 4 * way * (1 - way));
        Owner().SetPosition({at, Owner().Position().z});
    };
    _jumpTween = engine::TweenOf<float>(
                     *this, [] { return 0.0f; }, arc, 1, _jumpDuration)
                     .SetEase(Ease::OutQuad)
                     .OnComplete({*this, [this, isFailJump] { isFailJump ? DiveIntoWater() : DoScaleBubble(); }});
}

void LavaQuestPlayer::DoScaleBubble() {
    // Full size first, so that the squash starts from 1 whatever scale the runner landed with.
    Owner().SetLocalScale(Vec3(1));
    engine::Sequence squash;
    squash.Append(engine::ScaleTo(Owner(), Vec3(1.2f, 0.8f, 1), 0.1)).Append(engine::ScaleTo(Owner(), Vec3(1), 0.1));
    squash.SetLife(*this);
}

void LavaQuestPlayer::DiveIntoWater() {
    if (_splashEffect) _splashEffect->SetActive(true);
    LavaQuestScreenController::TryPlaySound(LavaQuestSoundName::WaterSplash, _soundVolume);
    PlaySubmergeAnimation();
}

void LavaQuestPlayer::SetSubmerge(float part) const {
    // Only the curve is the runner's own; the softness of the edge stays at LavaLine's default.
    const LavaLine line{.curvePower = _curvePower};
    if (_spriteRendererAvatar) line.Submerge(*_spriteRendererAvatar, part);
    line.Submerge(*_spriteRendererFrame, part);
}

void LavaQuestPlayer::PlaySubmergeAnimation() {
    _submergeSequence.Kill();
    engine::Sequence sink;
    // All three run together, but the body is down after 0.8 of the time, 0.96 of 1.2 seconds; the
    // lava line and the shrinking take the rest. Only then is the object switched off.
    sink.Append(engine::TweenOf<float>(
                    *this, [] { return 0.0f; }, [this](const float& part) { SetSubmerge(part); }, 1, _submergeDuration)
                    .SetEase(Ease::InQuad))
        .Join(engine::MoveLocalYTo(*_body, _bodyPosition.y - _submergeDistance, 0.8 * _submergeDuration)
                  .SetEase(Ease::InQuad))
        .Join(engine::ScaleTo(*_body, LavaLine::kSunkenScale, _submergeDuration).SetEase(Ease::InQuad))
        .Call({*this, [this] { Owner().SetActive(false); }});
    _submergeSequence = sink.SetLife(*this);
}

void LavaQuestPlayer::Restore() {
    // Stopped before the reset, since a sinking still under way would overwrite these values and
    // switch the object off at its end.
    _submergeSequence.Kill();
    _jumpTween.Kill();
    // A part of 0 also takes the lava material off both pictures.
    SetSubmerge(0);
    _body->SetLocalPosition(_bodyPosition);
    _body->SetLocalScale(Vec3(1));
    if (_splashEffect) _splashEffect->SetActive(false);
    Owner().SetActive(true);
}

}  // namespace game
