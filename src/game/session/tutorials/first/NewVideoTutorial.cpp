#include "game/session/tutorials/first/NewVideoTutorial.h"

#include "engine/motion/TweenValue.h"
#include "engine/motion/animators/Animator.h"
#include "engine/sound/AudioSource.h"

namespace game {

void NewVideoTutorial::OnCreated() { startBtn->SetLocalScale(engine::Vec3(0)); }

void NewVideoTutorial::Play(int index) {
    if (index == 1) animator->Play("videoAnim");
    else if (index == 2) animator->Play("videoAnim_v2");
    else Owner().SetActive(false);
}

void NewVideoTutorial::PopupStartBtn() {
    if (!std::exchange(isPopupStartBtn_, true)) engine::ScaleTo(*startBtn, 1, 0.5).SetEase(engine::Ease::OutBounce);
}

void NewVideoTutorial::PlayClip(engine::Ref<engine::Clip> clip) const {
    engine::AudioSource& source = Owner().GetOrAdd<engine::AudioSource>();
    source.SetClip(clip);
    source.Play();
}

}  // namespace game
