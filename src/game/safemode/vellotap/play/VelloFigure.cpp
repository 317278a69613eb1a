/*
 * Turns each character request from GameEvents into a clip and, if the request asks for it, a
 * move. Answer plays the clip first, then drops any return still waiting, and then goes home or to
 * the target. A request that doesn't loop also starts GoBack, which brings the figure home after
 * the delay.
 */
#include "game/safemode/vellotap/play/VelloFigure.h"

#include "engine/motion/TweenValue.h"
#include "game/safemode/vellotap/notes/NoteTypeStateResolver.h"

namespace game::vellotap {
namespace {

// The side matters only for long_note, whose state doesn't carry it; the other states name their
// hand themselves or need none.
const char* ClipOf(CharacterState2 state, bool isLeft) {
    using enum CharacterState2;
    switch (state) {
        case short_note_L:
        case short_note_2_L:
        case short_note_3_L: return "strike-left";
        case short_note_R:
        case short_note_2_R:
        case short_note_3_R: return "strike-right";
        case double_note2: return "strike-both";
        case long_note: return isLeft ? "hold-left" : "hold-right";
        case rapid_note: return "hammer-left";
        case rapid_note_R: return "hammer-right";
        case hit: return "hurt";
        default: return "idle";
    }
}

}  // namespace

void VelloFigure::OnEnabled() {
    Listen(GameEvents::Instance().OnStateChanged, {this, &VelloFigure::Answer});
    figure->Play("idle", true);
}

void VelloFigure::Answer(const CharacterRequest& request) {
    // A target of exactly zero means the figure's own place, not the middle of the world.
    const bool isLeft = request.target.x < 0, isHome = request.target == engine::Vec3(0);
    figure->speed = request.timeScale;
    figure->Play(ClipOf(request.state, isLeft), request.loop);
    if (!request.loop) figure->Then("idle", true);
    // A return left over from an earlier request would otherwise pull the figure home in the midst
    // of this one.
    if (going_.run) going_.End();
    if (!request.moves) return;
    engine::TheTweens().Kill(Owner());
    if (isHome) {
        engine::MoveLocalTo(Owner(), home_, back);
        return;
    }
    engine::Vec3 place = request.target;
    if (request.state == CharacterState2::long_note)  // this state names the hoop, not a place beside it
        place = NoteTypeStateResolver::Beside(isLeft ? NoteLane::Left : NoteLane::Right, place);
    // The target is in world space and the figure keeps its own depth, whereas home_ is a local
    // position.
    engine::MoveTo(Owner(), {place.x, place.y, Owner().Position().z}, reach).SetEase(engine::Ease::OutCubic);
    // The delay runs from the start of the move: with 0.5 and a reach of 0.12 the figure stands
    // there for about 0.38 seconds. A looped request gets no timed return.
    if (!request.loop) going_ = Start(GoBack(request.delay));
}

engine::Routine VelloFigure::GoBack(float delay) {
    co_await engine::Seconds(delay);
    engine::MoveLocalTo(Owner(), home_, back);
}

}  // namespace game::vellotap
