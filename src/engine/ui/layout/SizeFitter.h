#pragma once
#include "engine/ui/layout/Layouts.h"

namespace engine {

enum class Fit : std::uint8_t { Off, Least, Preferred };
DESCRIBED_ENUM(Fit, Off, Least, Preferred)

// Makes its box as large as what is on it wishes: a text its letters, a layout its children, an image its drawing.
class SizeFitter final : public LayoutPart {
public:
    Fit width = Fit::Off, height = Fit::Off;
    float widest = 0;  // 0: no end
    void Arrange(int axis, bool anew) override;
    DESCRIBED(SizeFitter, width, height, widest)
};

}  // namespace engine
