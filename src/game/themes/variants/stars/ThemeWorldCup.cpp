/*
 * Plays the goal clip at each phase and ends it five unscaled seconds later, or at once when the
 * theme is enabled.
 */
#include "game/themes/variants/stars/ThemeWorldCup.h"

#include "engine/motion/PictureTweens.h"
#include "engine/motion/Sequence.h"
#include "game/themes/decor/Clips.h"

namespace game {

void ThemeWorldCup::OnEnabled() {
    StarTheme::OnEnabled();
    EndGoal();
}

void ThemeWorldCup::OnPhase(int phase) {
    PlayClip(goal);
    // A phase that comes within the five seconds starts the wait afresh; the older timer would cut
    // its clip short.
    cheering_.Kill();
    cheering_ = engine::After(5, {this, &ThemeWorldCup::EndGoal}).SetUnscaled().SetLife(*this);
    if (phase == 1) Show({cloud1, cloud2});
    if (phase == 2) Show({smoke1, smoke2});
}

void ThemeWorldCup::EndGoal() const {
    StopClip(goal);
    if (goalRend) engine::FadeTo(*goalRend, 0.1f, 0.1);
}

}  // namespace game
