#pragma once
#include "engine/ui/layout/LineLayout.h"

namespace engine {

// From left to right.
class RowLayout final : public LineLayout {
    int Along() const override { return 0; }
    DESCRIBED(RowLayout)
};

}  // namespace engine
