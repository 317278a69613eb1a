/*
 * Turns the type and lane of a hit note into the pose, timing and place with which the figure
 * answers. A flag kept between calls makes rapid blows differ from one another; the other answers
 * follow from the arguments and the config.
 */
#include "game/safemode/vellotap/notes/NoteTypeStateResolver.h"

#include "engine/base/PerRun.h"
#include "game/safemode/vellotap/data/GlobalConfig.h"

namespace game::vellotap {

namespace {
engine::PerRun<bool> _isHitLeftRapid;  // the figure's arms take turns
}

engine::Vec3 NoteTypeStateResolver::Beside(NoteLane lane, engine::Vec3 posTap) {
    const GlobalConfig& config = GlobalConfig::Instance();
    // The offset points right for the left lane and left for the right one. With a posDistanceX of
    // 1, a tap at x -1.2 on the left gives -0.2, and one at 1.2 on the right gives 0.2.
    const float side = lane == NoteLane::Left ? config.posDistanceX : -config.posDistanceX;
    return {posTap.x + side, posTap.y - config.posDistanceY, posTap.z};
}

NoteStateConfig NoteTypeStateResolver::Resolve(NoteType type, NoteLane lane, engine::Vec3 posTap, bool isTapDouble) {
    using enum CharacterState2;
    const bool isLeft = lane == NoteLane::Left;
    const TapState side = isLeft ? TapState::Left : TapState::Right;
    const CharacterState2 strike = isLeft ? short_note_3_L : short_note_3_R;
    switch (type) {
        case NoteType::Single: return {strike, false, 0.3f, true, Beside(lane, posTap), true, side, {}, 1};
        case NoteType::Long: return {long_note, true, 0.4f, false, posTap, true, side, {}, 1};
        case NoteType::Double:
            if (isTapDouble) return {double_note2, false, 0.4f, true, {0, 0, 0}, true, TapState::Center, {}, 1};
            return {strike, false, 0.4f, true, Beside(lane, posTap), true, side, {}, 1};
        case NoteType::Rapid: {
            bool& left = *_isHitLeftRapid;
            // Flipped before it is read, so two blows in a row get different poses, even when they
            // fall on different cocoons.
            left = !left;
            return {left ? rapid_note : rapid_note_R, false, 0.5f, true, {0, 0, 0}, false, TapState::Center, {}, 1};
        }
    }
    return {};
}

}  // namespace game::vellotap
