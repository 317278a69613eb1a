#pragma once
#include "engine/ui/layout/LineLayout.h"

namespace engine {

// From top to bottom.
class ColumnLayout final : public LineLayout {
    int Along() const override { return 1; }
    DESCRIBED(ColumnLayout)
};

}  // namespace engine
