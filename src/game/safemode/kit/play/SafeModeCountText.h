#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
}

namespace game::safemode {

// A number that counts up from 0 when it is shown.
class SafeModeCountText final : public engine::Component {
public:
    engine::Ref<engine::Label> countText;
    float durationShow = 1;
    std::string form = "N0";  // as for engine::FormatNumber
    float unit = 1;           // 0.01 for parts of a hundred
    void ShowCount(int count);
    DESCRIBED(SafeModeCountText, countText, durationShow, form, unit)
};

}  // namespace game::safemode
