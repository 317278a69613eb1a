#include "game/safemode/vellotap/widgets/ShakeNotes.h"

#include "engine/base/Log.h"
#include "engine/base/math/Random.h"
#include "engine/motion/TweenValue.h"

namespace game::vellotap {

void ShakeNotes::OnFirstFrame() {
    if (musicNotes.empty()) {
        engine::LogError("No music notes assigned! Please assign music notes in the inspector.");
        return;
    }
    for (const auto& note : musicNotes) {
        if (note) Shake(*note);
    }
}

void ShakeNotes::Shake(engine::RectBox& note) {
    engine::Random& chance = engine::TheRandom();
    const float seconds = chance.Float(0.5f, 1), far = chance.Float(2, 5);
    const float turn = chance.Float(5, 10), turnSeconds = chance.Float(0.3f, 1);
    const float x = chance.Float(-far, far), y = chance.Float(-far, far);
    const auto sway = [](engine::Tween tween) {
        tween.SetEase(engine::Ease::InOutSine).SetLoops(-1, engine::LoopKind::Yoyo);
    };
    sway(engine::MoveLocalTo(note.Owner(), {x, y, 0}, seconds).By());
    sway(engine::TurnTo(note.Owner(), {0, 0, turn}, turnSeconds));
}

}  // namespace game::vellotap
