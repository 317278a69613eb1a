#pragma once
#include "engine/scene/Component.h"
#include "game/tiles/TileConfig.h"

namespace game {

// Finds the colours that remote configuration has for its object.
class TileColorize : public engine::Component {
public:
    std::optional<TileConfigItem> configItem;

    void Init(std::string_view type, const engine::Delegate<void()>& callback);  // which is called if there are some
    DESCRIBED(TileColorize)
};

}  // namespace game
