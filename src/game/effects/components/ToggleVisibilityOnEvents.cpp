/*
 * Routes play events into React, which compares the wanted visibility with _isVisible and acts
 * only on a difference. OnCreated makes the subscriptions, and OnFirstFrame then sets the starting
 * state without raising events.
 */
#include "game/effects/components/ToggleVisibilityOnEvents.h"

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
    // Takes the options by reference so that each event reads their current values; the fields
    // belong to this component, as `this` does.
    const auto react = [this](const bool& reveals, const bool& hides) {
        return [this, &reveals, &hides](auto&&...) { React(reveals, hides); };
    };
    Listen(NoteHitPrecisionLogic::OnTileHit_PointerDown(), {*this, react(_revealOnPointerDown, _hideOnPointerDown)});
    Listen(NoteHitPrecisionLogic::OnHitPrecisionDetermined(),
           {*this, react(_revealOnHitPrecision, _hideOnHitPrecision)});
    Listen(NewComboEffect::OnStreakMilestoneAchieved(),
           {*this, react(_revealOnStreakMilestone, _hideOnStreakMilestone)});
    Listen(MessageBusType::MoodChange, {*this, [this](const Message& message) {
                                            if (message.data.Or(0) == kHighestMood)
                                                React(_revealOnMood127, _hideOnMood127);
                                        }});
    GamePlayCore* core = engine::TheWorld().FindAny<GamePlayCore>();
    if (!core) return;
    Listen(*core, core->OnTileHit_PointerUp, {*this, react(_revealOnPointerUp, _hideOnPointerUp)});
    // Starting a game can hide the target but never reveals it.
    Listen(*core, core->OnGameStart, {*this, [this](int) { React(false, _hideOnGameStart); }});
}

void ToggleVisibilityOnEvents::OnFirstFrame() {
    _isVisible = !_startHidden;
    Show(_target, _isVisible);
}

void ToggleVisibilityOnEvents::React(bool reveals, bool hides) {
    // The exchange stores the new state and returns the old one, so a second reveal in a row
    // neither shows the target again nor raises OnRevealed.
    if (reveals && !std::exchange(_isVisible, true)) {
        Show(_target, true);
        OnRevealed();
    }
    if (hides && std::exchange(_isVisible, false)) {
        Show(_target, false);
        OnHidden();
    }
}

}  // namespace game
