#pragma once
#include <cstddef>

// How often this program has asked for memory.
extern std::size_t allocations;
