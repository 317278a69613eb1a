#include "game/themes/decor/SpectrumContent.h"

#include "engine/base/math/Random.h"
#include "engine/draw/SpriteRenderer.h"

namespace game {
namespace {

using engine::TheRandom;

}  // namespace

void SpectrumContent::Show(float val, int max, int mode, float mode2_delay) {
    const int lit = static_cast<int>(std::min(std::abs(val), 1.0f) * static_cast<float>(max));
    if (mode == 0) {
        showTop = val > 0 ? lit : 0;
        showBot = val < 0 ? lit : 0;
    } else if (mode == 1) {
        showTop = showBot = lit;
    } else if (const double now = engine::TheClock().Real(); now > lastTime + mode2_delay) {
        showTop = TheRandom().Int(0, max);
        showBot = TheRandom().Int(0, max);
        lastTime = now;
    }
    PlayEffect(showTop, showBot);
}

void SpectrumContent::PlayEffect(int numShowTop, int numShowBot) const {
    for (const auto& [cells, lit] : {std::pair(&listTop, numShowTop), std::pair(&listBot, numShowBot)}) {
        for (int i = 0; i < std::min(numContent, static_cast<int>(cells->size())); ++i) {
            (*cells)[static_cast<std::size_t>(i)]->SetEnabled(i < lit);
        }
    }
}

}  // namespace game
