/*
 * Moves the scenery of themes: fireworks, drifting and turning objects, clouds, lights, smoke, a
 * spectrum and a bouncing figure. Most of it runs as routines that wait, place something at random
 * and start a tween or clip. What can be started again first ends its former routine or tween, so
 * that two never pull at the same object. The spectrum instead works out its columns anew in each
 * frame.
 */
#include "game/themes/variants/Decor.h"

#include "engine/base/math/Random.h"
#include "engine/motion/PictureTweens.h"
#include "engine/motion/animators/Animator.h"
#include "game/ui/helpers/ObjectExtensions.h"

namespace game {
namespace {

using engine::TheRandom;
using engine::Vec2;
using engine::Vec3;

constexpr float kFireworkDepth = 2500;
constexpr int kSpectrumColumns = 16;

float Within(Vec2 range) { return TheRandom().Float(range.x, range.y); }

}  // namespace

void PlayClip(const engine::Ref<engine::Animator>& clip) {
    if (!clip) return;
    // Enabled first, because the test for Active comes after it. A clip that is still running
    // starts over from 0.
    clip->SetEnabled(true);
    if (clip->Active()) clip->PlayFrom(clip->State(), 0);
}

void StopClip(const engine::Ref<engine::Animator>& clip) {
    if (clip) clip->SetEnabled(false);
}

bool IsClipPlaying(const engine::Ref<engine::Animator>& clip) {
    return clip && clip->Active() && clip->StateTime() < 1;
}

void FireworkShow::ActiveEffect(float min, float max) {
    // A second call replaces the interval instead of adding another chain of bursts.
    if (chain_.run) chain_.End();
    if (pars && Active()) chain_ = Start(Burst(min, max));
}

engine::Routine FireworkShow::Burst(float min, float max) {
    for (;;) {
        co_await engine::UnscaledSeconds(TheRandom().Float(min, max));
        RandomShowEffect();
    }
}

void FireworkShow::RandomShowEffect() const {
    const Vec2 place = RandomPosMove::RandomPos(bottomLeft->LocalPosition(), topRight->LocalPosition());
    tfMain->SetLocalPosition({place, kFireworkDepth});
    tfMain->SetLocalScale(Vec3(TheRandom().Float(minScale, maxScale)));
    PlayClip(pars);
}

Vec3 RandomPosMove::RandomPos(Vec2 min, Vec2 max) { return {Within({min.x, max.x}), Within({min.y, max.y}), 0}; }

void RandomPosMove::OnDisabled() { engine::TheTweens().Kill(Owner()); }

engine::Routine RandomPosMove::RandomMove() {
    while (bottomLeft && topRight) {
        const Vec2 low = bottomLeft->LocalPosition(), high = topRight->LocalPosition();
        // The end is drawn from the start's height upwards, so a drift never sinks: between 0 and
        // 10, a start at 6 gives an end from 6 to 10.
        const Vec3 start = RandomPos(low, high), end = RandomPos({low.x, start.y}, high), way = end - start;
        Owner().SetLocalPosition(start);
        // Turns the object's upper side along its way: straight up gives 0 degrees, a way of (1,
        // 1) gives -45.
        Owner().SetLocalAngles({0, 0, glm::degrees(std::atan2(-way.x, way.y))});
        // The speed is drawn anew for each drift; a way of 60 at speed 20 takes 3 seconds.
        const float seconds = glm::length(way) / Within(normalSpeed);
        co_await engine::Seconds(Within(limmitTimeWait));
        engine::MoveLocalTo(Owner(), end, seconds);
        engine::ScaleTo(Owner(), 0, seconds).From(Vec3(1));
        co_await engine::Seconds(seconds);
        // The wait and the tweens need not end in the same frame, so both tweens are finished
        // before the next round sets a new place.
        engine::TheTweens().Complete(Owner());
    }
}

engine::Routine RandomRotateObj::IERandomRotate() {
    // Read once, so that each turn replaces the last one around z and they do not add up.
    const Vec3 angles = Owner().LocalAngles();
    co_await engine::EndOfFrame();
    for (;;) {
        while (IsClipPlaying(anm)) co_await engine::NextFrame();
        co_await engine::Seconds(Within(limmitTimeWait));
        Owner().SetLocalAngles({angles.x, angles.y, Within(limmitRotate)});
        PlayClip(anm);
    }
}

void CloudsMove::SetStartPos() { startPos = Owner().LocalPosition(); }
void CloudsMove::SetEndPos() { endPos = Owner().LocalPosition(); }

engine::Routine CloudsMove::Move() {
    while (tfMove) {
        tfMove->SetLocalPosition({startPos, 0});
        // Changed while the cloud stands at its start, before the random delay and the crossing.
        if (rend && !clounds.empty()) rend->sprite = TheRandom().Pick(clounds);
        co_await engine::UnscaledSeconds(TheRandom().Float(0, randomDelay));
        crossing_ = engine::MoveLocalXTo(*tfMove, endPos.x, speed);
        co_await engine::Until([this] { return crossing_.Done(); });
    }
}

void LightFade::PlayEffect() {
    if (!rend) rend = Owner().Get<engine::SpriteRenderer>();
    // Takes the former fade back to its beginning, or the new one would start from a half-dimmed
    // light.
    OnDisabled();
    if (!rend) return;
    fade_ = engine::FadeTo(*rend, fadeEndValue, speedFade).SetDelay(delayFade).SetLoops(-1, engine::LoopKind::Yoyo);
}

void LightFade::OnDisabled() {
    // Must come before Kill, which would leave the light as dim as it was at that moment.
    if (fade_.Active()) fade_.Rewind();
    fade_.Kill();
}

engine::Routine SmokeEffect::Play() {
    co_await engine::UnscaledSeconds(time);
    PlayClip(anm);
}

void SpectrumContent::Show(float val, int max, int mode, float mode2_delay) {
    // Rounded down, and full from 1 on: -0.5 with a max of 5 gives 2.5, hence 2 cells.
    const int lit = static_cast<int>(std::min(std::abs(val), 1.0f) * static_cast<float>(max));
    if (mode == 0) {
        showTop = val > 0 ? lit : 0;
        showBot = val < 0 ? lit : 0;
    } else if (mode == 1) {
        showTop = showBot = lit;
    } else if (const double now = engine::TheClock().Real(); now > lastTime + mode2_delay) {
        // Until the delay has passed, both numbers stay as they were and are shown again.
        showTop = TheRandom().Int(0, max);
        showBot = TheRandom().Int(0, max);
        lastTime = now;
    }
    PlayEffect(showTop, showBot);
}

void SpectrumContent::PlayEffect(int numShowTop, int numShowBot) const {
    for (const auto& [cells, lit] : {std::pair(&listTop, numShowTop), std::pair(&listBot, numShowBot)}) {
        // Cells from numContent on are left untouched, neither lit nor put out.
        for (int i = 0; i < std::min(numContent, static_cast<int>(cells->size())); ++i) {
            (*cells)[static_cast<std::size_t>(i)]->SetEnabled(i < lit);
        }
    }
}

void SpectrumController::OnFirstFrame() {
    if (listContent.empty() && Owner().ChildCount() == 1) InitContent();
}

void SpectrumController::InitContent() {
    const engine::Entity& first = Owner().Child(0);
    // The first child is itself column 0, so 15 copies make 16 columns. At a size of 85, column 3
    // stands 255 to its right.
    for (int i = 1; i < kSpectrumColumns; ++i) {
        engine::Entity& column = engine::Copy(first, &Owner());
        column.name = first.name + std::to_string(i);
        column.SetLocalPosition(first.LocalPosition() + Vec3(size * static_cast<float>(i), 0, 0));
    }
    // Collected after the copying, so that the list holds the first column too.
    const auto columns = Owner().GetAllBelow<SpectrumContent>();
    listContent.assign(columns.begin(), columns.end());
}

void SpectrumController::OnFrame() {
    float columnAngle = angle;
    for (const auto& column : listContent) {
        // With angle 0 and step 40, the third column is at 80 degrees: a sine of 0.98 lights 2
        // cells out of 3, or 4 out of 5 during a hit.
        column->Show(std::sin(glm::radians(columnAngle)), isHit ? 5 : 3, mode, mode2_delay);
        columnAngle += step;
    }
    angle += speed * engine::TheClock().delta;
    changeModeElaspedTime += engine::TheClock().delta;
    if (changeModeElaspedTime < changeModeDuration) return;
    changeModeElaspedTime = 0;
    ChangeMode();
}

void SpectrumController::ChangeMode() {
    if (shouldRandomMode) mode = TheRandom().Int(0, 3);
}

void SpectrumController::NoteTouch(bool touchOn, bool forceEnd) {
    // Repeated reports of the same state end here and do not move cacheTime.
    if (!forceEnd && touchOn == isHit) return;
    const double now = engine::TheClock().time;
    // With hitDuration 1, a touch at 10 and a release at 10.4 leave isHit true, while a release at
    // 11.5 would clear it. A forced end ignores the time.
    const bool isTooSoon = now - std::exchange(cacheTime, now) < hitDuration;
    if (forceEnd || touchOn || !isTooSoon) isHit = touchOn;
}

// Kept from before any bounce, as Play and Rest both count from it.
void ThemeCapybaraAnimDecor::OnCreated() { _originalScale = figure->Owner().LocalScale(); }

void ThemeCapybaraAnimDecor::Play() {
    // Ends the former bounce and flipping, so a quick second hit starts from the original scale.
    Rest();
    SetEnabledIfNotNull(_lightEffect, true);
    // Two loops are one way up and one back: at a frameRate of 8, 0.125 seconds each. An endless
    // bounce does not complete, so its light stays on until Rest.
    bounce_ = engine::ScaleTo(figure->Owner(), _originalScale * bounce, 1 / frameRate)
                  .SetLoops(loops_ ? -1 : 2, engine::LoopKind::Yoyo)
                  .OnComplete({*this, [this] { SetEnabledIfNotNull(_lightEffect, false); }});
    if (!frames.empty()) flipping_ = Start(Flip());
}

engine::Routine ThemeCapybaraAnimDecor::Flip() {
    // Runs through the frames once even without looping; loops_ is read again after each pass.
    do {
        for (std::size_t i = 0; i < frames.size(); ++i) {
            figure->sprite = frames[i];
            co_await engine::Seconds(1 / frameRate);
        }
    } while (loops_);
}

void ThemeCapybaraAnimDecor::SetLoop(bool loop) {
    // Set before Play, which picks the number of bounces by it.
    loops_ = loop;
    Play();
}

void ThemeCapybaraAnimDecor::Stop() {
    loops_ = false;
    Rest();
}

void ThemeCapybaraAnimDecor::Rest() {
    bounce_.Kill();
    if (flipping_.run) flipping_.End();
    figure->Owner().SetLocalScale(_originalScale);
    // The first frame is also the picture at rest.
    if (!frames.empty()) figure->sprite = frames.front();
    SetEnabledIfNotNull(_lightEffect, false);
}

void ThemeCapybaraAnimDecor::SetLightEffectColor(engine::Color color) const {
    if (_lightEffect) _lightEffect->color = color;
}

}  // namespace game
