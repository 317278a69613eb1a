/*
 * Plays a group of lights that start together and each run for their own time. Play stamps the
 * start and draws the first frame, OnFrame passes the elapsed time to Show, and Show puts the
 * player to rest once no light is left.
 */
#include "game/effects/LightPlayer.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/time/Clock.h"

namespace game {

void LightPlayer::OnCreated() {
    // Index for index with lights. Show adds to these places, so a replay does not drift from
    // where the last one ended.
    for (const LightMove& move : lights) places_.push_back(move.light->Owner().LocalPosition());
    Clear();
}

void LightPlayer::Play(float brightness) {
    brightness_ = brightness;
    began_ = engine::TheClock().time;
    Show(0);
}

void LightPlayer::Clear() {
    began_ = -1;
    for (const LightMove& move : lights) move.light->SetEnabled(false);
}

void LightPlayer::OnFrame() {
    if (began_ >= 0) Show(engine::TheClock().time - began_);
}

void LightPlayer::Show(double seconds) {
    bool anyLeft = false;
    for (std::size_t i = 0; i < lights.size(); ++i) {
        const LightMove& move = lights[i];
        const float t = static_cast<float>(seconds) / move.seconds;
        move.light->SetEnabled(t < 1);
        if (t >= 1) continue;
        anyLeft = true;
        // At t = 0.5 a light has gone 0.75 of its way, while its alpha is down to half.
        const float gone = 1 - (1 - t) * (1 - t);  // quick at first
        const engine::Vec2 scale = mix(move.fromScale, move.toScale, gone);
        engine::Entity& object = move.light->Owner();
        object.SetLocalScale({scale, 1});
        object.SetLocalPosition(places_[i] + engine::Vec3(move.way * gone, 0));
        move.light->color.a = move.alpha * brightness_ * (1 - t);
    }
    if (!anyLeft) began_ = -1;
}

}  // namespace game
