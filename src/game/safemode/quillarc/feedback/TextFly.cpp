/*
 * Plays one short pop: enabling sets a small size and a random tilt, and ShowEffect grows, fades
 * and finally rests the object.
 */
#include "game/safemode/quillarc/feedback/TextFly.h"

#include "engine/base/math/Random.h"
#include "engine/motion/PictureTweens.h"
#include "game/safemode/quillarc/play/PlayPool.h"

namespace game::quillarc {

// Runs at each enabling, so a reused object does not keep its last size or tilt.
void TextFly::OnEnabled() {
    constexpr float kSmall = 0.4f, kTurn = 30;
    Owner().SetLocalScale({kSmall, kSmall, 0});
    Owner().SetLocalAngles({0, 0, engine::TheRandom().Float(-kTurn, kTurn)});
}
void TextFly::SetText(const std::string& text) {
    if (_text) _text->text = text;
}
void TextFly::ShowEffect() {
    constexpr double kGrow = 0.15, kFade = 1;
    engine::ScaleTo(Owner(), 1, kGrow).SetEase(engine::Ease::OutBack);
    // Starting from 1 undoes the fade of an earlier use.
    if (_spriteRenderer) engine::FadeTo(*_spriteRenderer, 0, kFade).From(1);
    if (_text) engine::FadeTo(*_text, 0, kFade).From(1);
    Start([this]() -> engine::Routine {
        // Waits as long as the fade lasts, so the object rests once it is invisible.
        co_await engine::Seconds(kFade);
        Rest(*this);
    });
}

}  // namespace game::quillarc
