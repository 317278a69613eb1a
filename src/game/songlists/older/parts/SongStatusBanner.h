#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

// Says "HOT" or "NEW" of a song, and otherwise is hidden.
class SongStatusBanner : public engine::Component {
public:
    engine::Ref<engine::Label> label;
    engine::Color newName, hotName;

    void Show(const std::string& status);
    DESCRIBED(SongStatusBanner, label, newName, hotName)
};

}  // namespace game
