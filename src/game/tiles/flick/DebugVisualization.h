#pragma once
#include "engine/scene/Entity.h"

namespace engine {
class LineRenderer;
}

namespace game {

// Debug lines of a flick tile: the way it wants, in yellow, and the way the finger goes, in red. They go with the tile.
class DebugVisualization {
public:
    explicit DebugVisualization(engine::Entity& tile);
    void UpdateDirectionIndicator(engine::Vec2 direction, float distance) const;
    void UpdateUserDragLine(engine::Vec3 start, engine::Vec3 current) const;
    void HideUserDragLine() const;
    void Hide() const;

private:
    engine::Ref<engine::LineRenderer> directionIndicator, userDragLine;
};

}  // namespace game
