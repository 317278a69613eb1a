#pragma once
#include "engine/base/AtLoad.h"
#include "engine/base/Prelude.h"

namespace engine {

// The moments of a start at which functions wait to be called, in this order.
enum class StartPhase : std::uint8_t {
    Subsystems,
    CodeLoaded,
    BeforeSplash,
    BeforeFirstScene,
    AfterFirstScene,  // its objects are created, their first frames still to come
};

// In any .cpp: AT_LOAD(AtStart(StartPhase::CodeLoaded, &ResetCounters));
// Those of one phase run by their order, then by the place they are written at.
bool AtStart(StartPhase phase, void (*run)(), int order = 0, std::source_location at = std::source_location::current());
void RunStartPhase(StartPhase phase);  // an error is logged and ends only its own function

}  // namespace engine
