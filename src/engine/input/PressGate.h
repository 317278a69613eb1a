#pragma once

namespace engine {

// Beside something that can be tapped, or above it: asked whether a finger that comes down there may press it.
struct IPressGate {
    virtual bool TakesPress() = 0;
};

}  // namespace engine
