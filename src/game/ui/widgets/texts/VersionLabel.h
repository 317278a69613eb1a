#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

// Shows the game's version.
class VersionLabel : public engine::Component {
public:
    engine::Ref<engine::Label> lbVersion;  // none: its own
    DESCRIBED(VersionLabel, lbVersion)

private:
    void OnFirstFrame() override;
};

}  // namespace game
