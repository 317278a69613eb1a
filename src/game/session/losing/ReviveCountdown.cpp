/*
 * Runs a countdown frame by frame and shows it as a ring, a number and a sinking moon. Reset sets
 * the length and must come before the first Run, since Part is 0 without a length. Changes of the
 * time go through SetLeft, which redraws and raises `changed`. Stop ends a run without raising
 * ranOut.
 */
#include "game/session/losing/ReviveCountdown.h"

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectBox.h"
#include "game/audio/AudioEffectManager.h"

namespace game {
namespace {

constexpr float kSecondsStay = 0.7f;  // of the moon's way: a tile may hide its foot, never the last seconds

}  // namespace

void ReviveCountdown::Reset(float length) {
    Stop();
    length_ = length;
    SetLeft(length);
}

void ReviveCountdown::Run(float delay) {
    // A Run during a countdown restarts the routine but not the sound.
    if (ticks && running_.Done()) AudioEffectManager::Instance().PlayReviveCountDownSound();
    running_.End();
    running_ = Start(CountDown(delay));
}

void ReviveCountdown::Stop() {
    std::exchange(running_, {}).End();
    AudioEffectManager* sound = AudioEffectManager::GetInstance(false);
    if (ticks && sound) sound->StopReviveCountDownSound();
}

void ReviveCountdown::Shorten(float by) { SetLeft(left_ - by); }

engine::Routine ReviveCountdown::CountDown(float delay) {
    if (delay > 0) co_await engine::RealSeconds(delay);
    do {
        co_await engine::NextFrame();
        Shorten(engine::TheClock().delta);
    } while (left_ > 0);
    // Stops before telling the listeners, so a new Run started from ranOut is not cut off here.
    Stop();
    ranOut();
}

void ReviveCountdown::SetLeft(float left) {
    left_ = std::max(0.0f, left);
    const float gone = 1 - Part();
    if (ring) ring->fillAmount = Part();
    if (seconds) seconds->SetNumber(static_cast<int>(std::ceil(left_)));
    if (moon && sinksBy > 0) {
        // Squared, so the moon starts slowly: with half the time gone and sinksBy 400 it has sunk
        // 100, and the seconds are moved up by 70.
        const float sunk = sinksBy * gone * gone;
        moon->SetAnchoredPosition({0, -sunk});
        if (seconds) seconds->Box().SetAnchoredPosition({0, kSecondsStay * sunk});
    }
    changed(Part());
}

}  // namespace game
