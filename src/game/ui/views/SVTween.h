#pragma once
#include "engine/time/Routine.h"
#include "game/ui/views/SVTypes.h"

namespace engine {
class CanvasGroup;
class Entity;
class RectBox;
}  // namespace engine

namespace game {

// The moves of views, in the game's own time. Each tells 0 first and exactly 1 last.
struct SVTween {
    static engine::Routine Run(float duration, std::function<void(float)> action, float delay = 0,
                               TweenType easeType = TweenType::Linear);
    // The box keeps its size, `delta`, in parts of its parent.
    static engine::Routine Anchor(engine::Ref<engine::RectBox> box, float duration, engine::Vec2 delta,
                                  engine::Vec2 from, engine::Vec2 to, TweenType easeType);
    static engine::Routine Scale(engine::Ref<engine::RectBox> box, float duration, engine::Vec3 from, engine::Vec3 to,
                                 TweenType easeType);
    static engine::Routine Position(engine::Ref<engine::Entity> object, float duration, engine::Vec3 from,
                                    engine::Vec3 to);
    static engine::Routine CanvasAlpha(engine::Ref<engine::CanvasGroup> group, float duration, float from, float to);
    static float Ease(TweenType type, float t);
};

}  // namespace game
