#include "game/legacy/play/tiles/NoteDieOp4.h"

#include "engine/motion/PictureTweens.h"

namespace game {

void NoteDieOp4::Setup(float height) {
    constexpr float kUnit = 100;  // of the field, in one of a sprite
    sprite->size.y = height / kUnit;
}
void NoteDieOp4::FadeOut(float wait, float duration) { engine::FadeTo(*sprite, 0, duration).SetDelay(wait); }

}  // namespace game
