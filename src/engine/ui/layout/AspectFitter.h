#pragma once
#include "engine/ui/layout/Layouts.h"

namespace engine {

enum class AspectMode : std::uint8_t {
    HeightFollows,  // the width
    WidthFollows,   // the height
    Inside,         // as large as fits into the parent
    Around          // as small as covers it; what juts out is shared as the pivot says
};
DESCRIBED_ENUM(AspectMode, HeightFollows, WidthFollows, Inside, Around)

// Keeps its box in shape.
class AspectFitter final : public LayoutPart {
public:
    AspectMode mode = AspectMode::HeightFollows;
    float ratio = 1;  // width by height
    void Arrange(int axis, bool anew) override;
    DESCRIBED(AspectFitter, mode, ratio)
};

}  // namespace engine
