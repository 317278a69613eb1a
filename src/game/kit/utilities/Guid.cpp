/*
 * Makes an id of 32 random hex digits in groups of 8, 4, 4, 4 and 12; no digit is set aside to
 * mark a version.
 */
#include "game/kit/utilities/Guid.h"

#include "engine/base/math/Random.h"

namespace game {

std::string NewGuid() {
    std::string id;
    for (const int digits : {8, 4, 4, 4, 12}) {
        if (!id.empty()) id += '-';
        for (int i = 0; i < digits; ++i) id += "0123456789abcdef"[engine::TheRandom().Int(0, 16)];
    }
    return id;
}

}  // namespace game
