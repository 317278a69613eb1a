#include "game/themes/decor/CloudsMove.h"

#include "engine/base/math/Random.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/TweenValue.h"

namespace game {
namespace {

using engine::TheRandom;

}  // namespace

void CloudsMove::SetStartPos() { startPos = Owner().LocalPosition(); }

void CloudsMove::SetEndPos() { endPos = Owner().LocalPosition(); }

engine::Routine CloudsMove::Move() {
    while (tfMove) {
        tfMove->SetLocalPosition({startPos, 0});
        if (rend && !clounds.empty()) rend->sprite = TheRandom().Pick(clounds);
        co_await engine::UnscaledSeconds(TheRandom().Float(0, randomDelay));
        crossing_ = engine::MoveLocalXTo(*tfMove, endPos.x, speed);
        co_await engine::Until([this] { return crossing_.Done(); });
    }
}

}  // namespace game
