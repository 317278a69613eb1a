#pragma once
#include "engine/ui/RectBox.h"

namespace game::vellotap {

enum class RectType : std::uint8_t { FILL, FIT, FILL_X, FILL_Y };
DESCRIBED_ENUM(RectType, FILL, FIT, FILL_X, FILL_Y)

// Gives its box the size of its parent, or of the screen. Unused in the game.
class SetScreenRect final : public engine::Component {
public:
    RectType rectType = RectType::FILL;
    DESCRIBED(SetScreenRect, rectType)

private:
    void OnFirstFrame() override;
};

}  // namespace game::vellotap
