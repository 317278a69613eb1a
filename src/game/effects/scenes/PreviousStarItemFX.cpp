#include "game/effects/scenes/PreviousStarItemFX.h"

#include "engine/motion/Sequence.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/Image.h"
#include "game/audio/AudioEffectManager.h"
#include "game/effects/Showing.h"

namespace game {
namespace {

constexpr float kPopOvershoot = 4;
constexpr double kStarSound = 0.3;  // seconds

}  // namespace

void PreviousStarItemFX::OnCreated() {
    _activeImage->sprite = _activeSprite;
    _backgroundImage->sprite = _backgroundSprite;
    Show(_activeImage, false);
}

void PreviousStarItemFX::ActivateAndTween(bool isLastItem) {
    engine::Entity& icon = _activeImage->Owner();
    icon.SetActive(true);
    icon.SetLocalScale(engine::Vec3(_initialScale));
    engine::ScaleTo(icon, 1, _duration).SetEase(_easeType, kPopOvershoot).OnUpdate({*this, [this, isLastItem] {
                                                                                        Land(isLastItem);
                                                                                    }});
}

void PreviousStarItemFX::Land(bool isLastItem) {
    if (_activeImage->Owner().LocalScale().x > 1 || !Active() || IsAlive(_shockwave)) return;
    ShowAndPlay(_shockwave);
    const int index = static_cast<int>(Owner().SiblingIndex());
    AudioEffectManager::Instance().PlayActionPhaseStarsCrowns(index);
    if (!isLastItem)
        engine::After(kStarSound, [index] { AudioEffectManager::Instance().StopActionPhaseStarsCrowns(index); });
}

}  // namespace game
