#include "game/themes/decor/SmokeEffect.h"
#include "game/themes/decor/Clips.h"

namespace game {

engine::Routine SmokeEffect::Play() {
    co_await engine::UnscaledSeconds(time);
    PlayClip(anm);
}

}  // namespace game
