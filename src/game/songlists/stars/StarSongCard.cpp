#include "game/songlists/stars/StarSongCard.h"

#include "engine/particles/Particles.h"
#include "game/songlists/stars/StarCrownAnimation.h"
#include "game/ui/states/VisualState.h"

namespace game {

using namespace engine;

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

}  // namespace game
