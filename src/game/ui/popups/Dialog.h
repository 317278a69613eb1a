#pragma once
#include "engine/scene/World.h"
#include "game/ui/views/SVView.h"

namespace game {

// A view that the back key closes.
class Dialog : public SVView {
public:
    void OnKeyBack() override;
    DESCRIBED(Dialog)
};

// Gives `parent` exactly `count` children, copies of `original` where it lacks some, and answers their components.
template <class Cell>
std::vector<Cell*> FillWithCells(engine::Entity& parent, const engine::Entity& original, std::size_t count) {
    while (parent.ChildCount() > count) engine::Destroy(parent.Child(count));
    while (parent.ChildCount() < count) engine::Copy(original, &parent);
    std::vector<Cell*> cells;
    for (engine::Entity* child : parent.Children()) cells.push_back(child->GetBelow<Cell>(engine::Inactive::Include));
    return cells;
}

}  // namespace game
