/*
 * Shows, hides and excites things in answer to presses, releases, hit judgements, streaks and mood
 * messages. The two visibility components subscribe on creation and remember whether they have
 * shown their target, so their events fire on a change and not on each signal. The particle
 * component subscribes when enabled and keeps one fade at a time.
 */
#include "game/effects/components/Reactions.h"

#include "engine/motion/TweenValue.h"
#include "engine/particles/ParticleRenderer.h"
#include "engine/time/Clock.h"
#include "game/effects/Showing.h"
#include "game/effects/combo/NewComboEffect.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/judging/NoteHitPrecisionLogic.h"

namespace game {
namespace {

constexpr int kHighestMood = 4;

}  // namespace

void ToggleVisibilityOnEvents::OnCreated() {
    if (!_target) _target = Owner();
    // The handlers hold references to the option fields, not copies, so an option changed after
    // creation still takes effect at the next event.
    const auto react = [this](const bool& reveals, const bool& hides) {
        return [this, &reveals, &hides](auto&&...) { React(reveals, hides); };
    };
    Listen(NoteHitPrecisionLogic::OnTileHit_PointerDown(), {*this, react(_revealOnPointerDown, _hideOnPointerDown)});
    Listen(NoteHitPrecisionLogic::OnHitPrecisionDetermined(),
           {*this, react(_revealOnHitPrecision, _hideOnHitPrecision)});
    Listen(NewComboEffect::OnStreakMilestoneAchieved(),
           {*this, react(_revealOnStreakMilestone, _hideOnStreakMilestone)});
    Listen(MessageBusType::MoodChange, {*this, [this](const Message& message) {
                                            // Data that falls back to 0 does not match, so such a
                                            // message changes nothing.
                                            if (message.data.Or(0) == kHighestMood)
                                                React(_revealOnMood127, _hideOnMood127);
                                        }});
    GamePlayCore* core = engine::TheWorld().FindAny<GamePlayCore>();
    // Without a core only the release and game start reactions are left out; the subscriptions
    // above stay.
    if (!core) return;
    Listen(*core, core->OnTileHit_PointerUp, {*this, react(_revealOnPointerUp, _hideOnPointerUp)});
    Listen(*core, core->OnGameStart, {*this, [this](int) { React(false, _hideOnGameStart); }});
}

void ToggleVisibilityOnEvents::OnFirstFrame() {
    // Sets flag and target together without raising an event, and overrides whatever an earlier
    // event did.
    _isVisible = !_startHidden;
    Show(_target, _isVisible);
}

void ToggleVisibilityOnEvents::React(bool reveals, bool hides) {
    if (reveals && !std::exchange(_isVisible, true)) {
        Show(_target, true);
        OnRevealed();
    }
    // Runs after the reveal, so an event with both options on a hidden target raises OnRevealed
    // and then OnHidden.
    if (hides && std::exchange(_isVisible, false)) {
        Show(_target, false);
        OnHidden();
    }
}

void RevealOnFirstEvent::OnCreated() {
    if (!_target) _target = Owner();
    const auto reveal = [this](auto&&...) {
        // Marks the target as revealed and returns if it already was, so simultaneous or repeated
        // events raise OnRevealed once.
        if (std::exchange(_revealed, true)) return;
        Show(_target, true);
        OnRevealed();
    };
    // These options are read once, here; changing them later adds or removes no subscription.
    if (_onTileHitPointerDown) Listen(NoteHitPrecisionLogic::OnTileHit_PointerDown(), {*this, reveal});
    if (_onHitPrecisionDetermined) Listen(NoteHitPrecisionLogic::OnHitPrecisionDetermined(), {*this, reveal});
    if (_onStreakMilestone) Listen(NewComboEffect::OnStreakMilestoneAchieved(), {*this, reveal});
    GamePlayCore* core = _onTileHitPointerUp ? engine::TheWorld().FindAny<GamePlayCore>() : nullptr;
    if (core) Listen(*core, core->OnTileHit_PointerUp, {*this, reveal});
}

void RevealOnFirstEvent::Hide() {
    _revealed = false;
    Show(_target, false);
}

void ParticleSystemModifierOnHit::OnCreated() { originalEmissionRate = particleSystemToModify->rate.Most(); }

void ParticleSystemModifierOnHit::OnEnabled() {
    GamePlayCore& core = GamePlayCore::Instance();
    const auto release = [this](auto&&...) {
        // A release followed by a completion restarts the fade from full effect instead of running
        // two at once.
        calming_.End();
        calming_ = Start(CalmDown());
    };
    Listen(core, core.OnTileHit_PointerDown, {*this, [this](TileBase&, engine::Vec3) {
                                                  calming_.End();
                                                  Excite(0, 1);
                                              }});
    Listen(core, core.OnTileHit_PointerUp, {*this, release});
    Listen(core, core.OnTileHit_Completed, {*this, release});
}

void ParticleSystemModifierOnHit::Excite(float calm, float colorAt) const {
    // `calm` runs from 0, full excitement, to 1, idle. With the default multiplier of 5, a calm of
    // 0.5 gives three times the original rate.
    engine::Particles& particles = *particleSystemToModify;
    particles.speed = engine::Mix(hitSimulationSpeed, idleSimulationSpeed, calm);
    particles.rate = originalEmissionRate * engine::Mix(emissionRateMultiplier, 1.0f, calm);
    if (auto* renderer = particles.Owner().Get<engine::ParticleRenderer>())
        renderer->color = HitColorGradient.At(colorAt);
}

engine::Routine ParticleSystemModifierOnHit::CalmDown() {
    for (float t = 0; t < 1;) {
        t = Clamp01(t + decayRate * engine::TheClock().delta);
        Excite(t, t);
        co_await engine::NextFrame();
    }
}

}  // namespace game
