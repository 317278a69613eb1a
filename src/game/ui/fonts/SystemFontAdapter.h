#pragma once
#include "engine/scene/Component.h"

namespace game {

// Beside a label: its font gets the fallback of the SystemFontReplacer, wherever it is used.
class SystemFontAdapter : public engine::Component {
public:
    DESCRIBED(SystemFontAdapter)

private:
    void OnFirstFrame() override;
};

}  // namespace game
