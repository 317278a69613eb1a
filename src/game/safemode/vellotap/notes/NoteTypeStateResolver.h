#pragma once
#include "game/safemode/vellotap/play/GameEvents.h"

namespace game::vellotap {

// How the figure answers a hit.
struct NoteStateConfig {
    CharacterState2 CharacterState = CharacterState2::None;
    bool Loop = false;
    float TimeDelay = 0;
    bool Force = false;
    engine::Vec3 PosTarget{0};
    bool MovePos = false;
    vellotap::TapState TapState = vellotap::TapState::None;
    std::string soundfx;
    float TimeScale = 0;
    CharacterRequest Request() const { return {CharacterState, Loop, TimeDelay, Force, PosTarget, MovePos, TimeScale}; }
};

struct NoteTypeStateResolver {
    static NoteStateConfig Resolve(NoteType type, NoteLane lane, engine::Vec3 posTap, bool isTapDouble);
    // Where the figure stands to strike at a hoop.
    static engine::Vec3 Beside(NoteLane lane, engine::Vec3 posTap);
};

}  // namespace game::vellotap
