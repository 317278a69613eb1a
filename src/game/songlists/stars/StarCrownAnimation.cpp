#include "game/songlists/stars/StarCrownAnimation.h"

#include "engine/motion/TweenValue.h"
#include "engine/scene/Entity.h"
#include "engine/scene/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/UiTweens.h"

namespace game {

using namespace engine;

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

}  // namespace game
