#include "game/songlists/stars/StarGroupUI.h"

#include "engine/motion/Tween.h"
#include "engine/motion/TweenValue.h"
#include "engine/particles/Particles.h"
#include "engine/scene/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/UiTweens.h"
#include "game/kit/logging/LogV2.h"
#include "game/result/card/SongResultCardView.h"
#include "game/session/audio/AudioEffectManager.h"
#include "game/ui/states/VisualState.h"

namespace game {

using namespace engine;

// ---------------------------------------------------------------- motions

void StarCrownAnimation::Put(Vec3 scale, float alpha) {
    Owner().SetLocalScale(scale);
    for (const Ref<Image>& image : _icon) image->SetAlpha(alpha);
}

Sequence StarCrownAnimation::GetAppearAnimation(float duration, float delay) {
    Put(Vec3(_appearScale), 0);
    Sequence appear;
    appear.Wait(delay).Append(ScaleTo(Owner(), _originalScale, duration).SetEase(_appearEase));
    for (const Ref<Image>& image : _icon) appear.Join(FadeTo(*image, 1, duration).SetEase(Ease::Linear));
    appear.SetTarget(*this).OnKill({this, &StarCrownAnimation::OnAppearComplete});
    return appear;
}

Sequence StarCrownAnimation::GetJumpToAnimation(Vec3 position, float duration, float delay) {
    Entity& copy = Copy(Owner(), Owner().Parent());
    copy.SetPosition(Owner().Position());
    copy.SetActive(true);
    const float height = duration * 110 * Owner().Parent()->WorldScale().y;  // a unit of the world is 110 pixels
    Sequence jump;
    jump.Wait(delay)
        .Append(JumpTo(copy, position, height, 1, duration).SetEase(Ease::InBack))
        .Join(ScaleTo(copy, 1.2f, duration / 2).SetEase(Ease::InCirc))
        .Insert(delay + duration / 2, ScaleTo(copy, 0.0f, duration).SetEase(Ease::InExpo))
        .Call({copy, [&copy] { Destroy(copy); }});
    return jump;
}

// ---------------------------------------------------------------- one icon

void StarSongCard::UpdateState(StarStatus status, const std::string& difficulty) {
    if (_visualState) _visualState->SetState(difficulty);
    for (const auto& [shows, icon] : _icons) icon->SetActive(shows == status);
}

void StarSongCard::SetupStateForAnimation() {
    _starState0->SetActive(true);
    _starAnim->Owner().SetActive(false);
    _crownAnim->Owner().SetActive(false);
}

Sequence StarSongCard::Appear(StarCrownAnimation& icon, Action onComplete) {
    const auto begin = [this, &icon] {
        icon.Owner().SetActive(true);
        if (!_appearVFX) return;
        _appearVFX->Owner().SetActive(true);
        _appearVFX->Restart();
        After(_vfxDuration, {_appearVFX.Get(), &Particles::Stop}).SetUnscaled();
    };
    Sequence appear;
    appear.Call({*this, begin}).Append(icon.GetAppearAnimation(_appearDuration, 0)).Call(std::move(onComplete));
    return appear;
}

Sequence StarSongCard::GetAnimStarAppear(Action onComplete) {
    return Appear(*_starAnim, {*this, [this, onComplete] {
                                   if (onComplete) onComplete();
                                   _starState0->SetActive(false);
                               }});
}

Sequence StarSongCard::GetAnimCrownAppear(Action onComplete) {
    return Appear(*_crownAnim, {*this, [this, onComplete] {
                                    _starAnim->Owner().SetActive(false);
                                    if (onComplete) onComplete();
                                }});
}

Sequence StarSongCard::GetStarAnimJumpToTarget(const Entity& target, Action onComplete, float delay) {
    return _starAnim->GetJumpToAnimation(target.Position(), _jumpDuration, delay).Call(std::move(onComplete));
}

Sequence StarSongCard::GetCrownAnimJumpToTarget(const Entity& target, Action onComplete, float delay) {
    return _crownAnim->GetJumpToAnimation(target.Position(), _jumpDuration, delay).Call(std::move(onComplete));
}

// ---------------------------------------------------------------- the row

void StarGroupUI::OnEnabled() {
    if (_isAutoShowAnimationAppear) PlayAnimation(CurrentStar, CurrentCrown);
}

void StarGroupUI::SetupStarIcons(int star, int crown, const std::string& typeKey) {
    CurrentStar = star;
    CurrentCrown = crown;
    ShowIcons(star, crown, typeKey);
}

void StarGroupUI::ShowIcons(int star, int crown, const std::string& typeKey) {
    for (const Ref<StarSongCard>& icon : _stars) {
        icon->UpdateState(crown-- > 0  ? StarStatus::Crown
                          : star-- > 0 ? StarStatus::Active
                                       : StarStatus::Inactive,
                          typeKey);
    }
}

Sequence StarGroupUI::GetStarGroupAnimation(int star, int crown) {
    TheTweens().Kill(*this);
    for (const Ref<StarSongCard>& icon : _stars) icon->SetupStateForAnimation();
    star = std::min(star, MaxStarCount());
    crown = std::min(crown, MaxStarCount());

    Sequence all;
    if (_isControlPreviewAudio)
        all.Call({*this, [this] { AudioEffectManager::Instance().SetPreviewSongVolume(_previewBGMVolume); }});
    all.Wait(_appearAnimDelay);
    for (int i = 0; i < star; ++i) all.Append(Icon(i).GetAnimStarAppear({*this, [this, i] { OnStarAppear(i); }}));
    for (int i = 0; i < crown; ++i) all.Append(Icon(i).GetAnimCrownAppear({*this, [this, i] { OnCrownAppear(i); }}));
    if (_isControlPreviewAudio) {
        all.Call({*this, [this] { AudioEffectManager::Instance().FadePreviewSongVolume(1, _previewBGMFadeDuration); }});
        all.Wait(_previewBGMFadeDuration);
    }
    all.Call({*this, [this, star, crown] {
                  SetupStarIcons(star, crown);
                  isReadyToJumpToTarget_ = true;
                  star_ = star;
                  crown_ = crown;
              }});
    all.SetTarget(*this);
    return all;
}

Task<> StarGroupUI::CheckAndPlayJumpToTargetAnimation() {
    constexpr float kApart = 0.25f;
    if (!isReadyToJumpToTarget_) co_await Until([this] { return isReadyToJumpToTarget_; });
    game::StarCrownUITarget* place = StarCrownUITarget.Get();
    if (!place || !place->Target) co_return;

    const Delegate<void()> landed(*place, [place] { place->OnAnyStarOrCrownJumpComplete(); });
    Sequence jumps;
    for (int i = 0; i < star_ + crown_; ++i) {
        const float delay = static_cast<float>(i) * kApart;
        jumps.Insert(0, i < star_ ? Icon(i).GetStarAnimJumpToTarget(*place->Target, landed, delay)
                                  : Icon(i - star_).GetCrownAnimJumpToTarget(*place->Target, landed, delay));
    }
    jumps.SetTarget(*this);
}

void StarCrownUITarget::Init() {
    if (!Target) return;
    auto* card = TheWorld().FindAny<HomeUISongResultCardView>();
    if (!card) return LogV2::LogError("No HomeUISongResultCardView found in the scene to set StarCrownUITarget.");
    card->SetStarCrownUITarget(*this);
    card->CheckAndPlayJumpToTargetAnimation();
}

}  // namespace game
