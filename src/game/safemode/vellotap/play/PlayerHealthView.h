#pragma once
#include "engine/scene/Entity.h"

namespace game::vellotap {

// The hearts of a play.
class PlayerHealthView final : public engine::Component {
public:
    std::vector<engine::Ref<engine::Entity>> _listHeart;
    void SetHealth(int current, int /*max*/) {
        for (std::size_t i = 0; i < _listHeart.size(); ++i) _listHeart[i]->SetActive(static_cast<int>(i) < current);
    }
    DESCRIBED(PlayerHealthView, _listHeart)
};

}  // namespace game::vellotap
