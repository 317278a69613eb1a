#include "game/songlists/stars/StarGroupUI.h"

#include "engine/motion/Tween.h"
#include "game/audio/AudioEffectManager.h"
#include "game/songlists/stars/StarCrownUITarget.h"
#include "game/songlists/stars/StarSongCard.h"

namespace game {

using namespace engine;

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

}  // namespace game
