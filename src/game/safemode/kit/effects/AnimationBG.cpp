#include "game/safemode/kit/effects/AnimationBG.h"

#include "engine/scene/Entity.h"
#include "engine/time/Clock.h"
#include "engine/ui/RawImage.h"

namespace game::safemode {

void AnimationBG::OnFirstFrame() {
    if (!rawImage) rawImage = Owner().Get<engine::RawImage>();
    if (rawImage && rawImage->texture) rawImage->texture->SetRepeats(true);
}

void AnimationBG::Scroll(engine::Vec2 speed) const {
    if (!rawImage) return;
    const auto moved = [](float from, float by) {
        return from + by - std::floor(from + by);
    };  // without whole repeats, which would cost precision over time
    const engine::Vec2 way = speed * engine::TheClock().delta;
    rawImage->part.x = moved(rawImage->part.x, way.x);
    rawImage->part.y = moved(rawImage->part.y, way.y);
}

}  // namespace game::safemode
