#pragma once
#include "engine/scene/Entity.h"

namespace game::tabbyfray {

// The hero's hearts on a panel: copies of the one that its template has.
class Hearts {
public:
    void Build(engine::Entity& heart);  // as many as he can have
    void Show(int current) const;

private:
    std::vector<engine::Ref<engine::Entity>> all_;
};

}  // namespace game::tabbyfray
