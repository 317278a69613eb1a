#include "game/tiles/flick/DebugVisualization.h"

#include "engine/draw/LineRenderer.h"

namespace game {
namespace {

engine::LineRenderer& AddLine(engine::Entity& tile, const char* name, engine::Color color, float width, int order) {
    engine::Entity& object = engine::Create(name, &tile);
    object.SetLocalPosition(engine::Vec3(0));
    object.SetActive(false);
    engine::LineRenderer& line = object.Add<engine::LineRenderer>();
    line.startColor = line.endColor = color;
    line.startWidth = line.endWidth = width;
    line.sortingOrder = order;
    return line;
}

}  // namespace

DebugVisualization::DebugVisualization(engine::Entity& tile)
    : directionIndicator(AddLine(tile, "DebugSwipeLine", {1, 0.92156863f, 0.015686275f, 1}, 0.1f, 20)),
      userDragLine(AddLine(tile, "DebugUserDragLine", {1, 0, 0, 1}, 0.08f, 21)) {
    userDragLine->inWorld = true;
}

void DebugVisualization::UpdateDirectionIndicator(engine::Vec2 direction, float distance) const {
    directionIndicator->points = {engine::Vec3(0), engine::Vec3(direction * distance, 0)};
    directionIndicator->Owner().SetActive(true);
}

void DebugVisualization::UpdateUserDragLine(engine::Vec3 start, engine::Vec3 current) const {
    userDragLine->points = {start, current};
    userDragLine->Owner().SetActive(true);
}

void DebugVisualization::HideUserDragLine() const { userDragLine->Owner().SetActive(false); }

void DebugVisualization::Hide() const {
    directionIndicator->Owner().SetActive(false);
    HideUserDragLine();
}

}  // namespace game
