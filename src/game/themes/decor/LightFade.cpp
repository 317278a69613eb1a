#include "game/themes/decor/LightFade.h"

#include "engine/motion/PictureTweens.h"

namespace game {

void LightFade::PlayEffect() {
    if (!rend) rend = Owner().Get<engine::SpriteRenderer>();
    OnDisabled();
    if (!rend) return;
    fade_ = engine::FadeTo(*rend, fadeEndValue, speedFade).SetDelay(delayFade).SetLoops(-1, engine::LoopKind::Yoyo);
}

void LightFade::OnDisabled() {
    if (fade_.Active()) fade_.Rewind();
    fade_.Kill();
}

}  // namespace game
