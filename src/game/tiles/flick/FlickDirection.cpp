#include "game/tiles/flick/FlickDirection.h"

#include "game/charts/NoteData.h"

namespace game {

FlickDirection GetNoteDirection(const NoteData& note) {
    switch (note.velocity) {
        case 96: return FlickDirection::DOWN;
        case 97: return FlickDirection::LEFT;
        case 99: return FlickDirection::RIGHT;
        default: return FlickDirection::UP;
    }
}

std::string_view ToAnimationName(FlickDirection direction) {
    switch (direction) {
        case FlickDirection::LEFT: return "arrow_left";
        case FlickDirection::RIGHT: return "arrow_right";
        case FlickDirection::UP: return "arrow_top";
        case FlickDirection::DOWN: return "arrow_bot";
    }
    return "none";
}

engine::Vec2 GetDirectionVector(FlickDirection direction) {
    switch (direction) {
        case FlickDirection::LEFT: return {-1, 0};
        case FlickDirection::RIGHT: return {1, 0};
        case FlickDirection::DOWN: return {0, -1};
        default: return {0, 1};
    }
}

}  // namespace game
