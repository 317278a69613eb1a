/*
 * Brings scenery to life as phases arrive through StarTheme. Each OnPhase override compares the
 * number and switches on its objects, which nothing here hides again. ThemeRock also feeds tile
 * events to its spectrum and runs an endless chain of fades, while ThemeWorldCup plays a goal clip
 * that a delayed call ends.
 */
#include "game/themes/variants/StarThemes.h"

#include "engine/motion/PictureTweens.h"
#include "engine/motion/Sequence.h"
#include "engine/motion/animators/Animator.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/themes/decor/CloudsMove.h"
#include "game/themes/decor/Decor.h"
#include "game/themes/decor/SmokeEffect.h"
#include "game/themes/decor/SpectrumController.h"
#include "game/themes/variants/StarTheme.h"
#include "game/ui/helpers/ObjectExtensions.h"

namespace game {
namespace {

void Show(std::initializer_list<engine::Ref<engine::Entity>> objects) {
    for (const auto& object : objects) SetActiveIfNotNull(object, true);
}

}  // namespace

void ThemeRock::OnEnabled() {
    StarTheme::OnEnabled();
    PlayEffectAudience(0);
    GamePlayCore* core = GamePlayCore::GetInstance(false);
    // The three handlers use spectrum unchecked, so they are subscribed only when it is set.
    if (!core || !spectrum) return;
    Listen(*core, core->OnTileHit_PointerDown, {this, &ThemeRock::TileTouched});
    Listen(*core, core->OnTileHit_PointerUp, {this, &ThemeRock::TileEnded});
    Listen(*core, core->OnGameEndRound, {this, &ThemeRock::OnGameEndRound});
}

void ThemeRock::OnDisabled() {
    StarTheme::OnDisabled();
    // Each finished fade starts the next, so the chain runs on until it is killed here.
    tween.Kill();
}

void ThemeRock::TileTouched(TileBase&, engine::Vec3) const { spectrum->NoteTouch(true, false); }

void ThemeRock::TileEnded(TileBase&, engine::Vec3) const { spectrum->NoteTouch(true, true); }

void ThemeRock::OnGameEndRound(int) const { spectrum->NoteTouch(false, false); }

// Lights one layer over 2 seconds, then dims the one before it over 2 more, and calls itself for
// the next. With three layers, index 3 wraps to 0, whose predecessor is (0 + 3 - 1) % 3 = 2.
// Adding the size first keeps the unsigned subtraction from going below zero.
void ThemeRock::PlayEffectAudience(std::size_t index) {
    if (effects.empty()) return;
    index %= effects.size();
    tween = engine::Sequence()
                .Append(engine::FadeTo(*effects[index], 1, 2))
                .Append(engine::FadeTo(*effects[(index + effects.size() - 1) % effects.size()], 0, 2))
                .OnComplete({*this, [this, index] { PlayEffectAudience(index + 1); }});
}

void ThemeRock::ChangeBgMainSprite(int idx) {
    StarTheme::ChangeBgMainSprite(idx);
    if (idx < 0 || idx >= std::ssize(effectColors)) return;
    for (const auto& layer : effects) layer->color = effectColors[static_cast<std::size_t>(idx)];
}

void ThemeRock::OnPhase(int phase) {
    if (phase == 1) Show({fireUp});
    if (phase == 3) Show({musicNote1, musicNote2});
}

void ThemeSummer::OnPhase(int phase) {
    if (phase == 1) PlayNowAndThen(ballAnm, 8, 20);
    if (phase == 2) Show({birds});
    for (const auto& cloud : clouds) {
        if (phase == 1) {
            cloud->speed = speed_1_star_clouds;
            // The delay follows the speed: the default of 15 gives 10.
            cloud->randomDelay = speed_1_star_clouds - 5;
        }
        if (phase == 3) cloud->rend->color = colorClouds;
    }
}

void ThemeBlueSky::OnPhase(int phase) {
    if (phase == 1) Show({birds});
    if (phase == 3) Show({waves, foam});
}

void ThemeValley::OnPhase(int phase) {
    if (phase == 1) Show({effectLeaves});
    if (phase == 3) Show({effectBirds});
}

void ThemeWorldCup::OnEnabled() {
    StarTheme::OnEnabled();
    EndGoal();
}

void ThemeWorldCup::OnPhase(int phase) {
    PlayClip(goal);
    // Drops the earlier countdown, or it would cut the new goal short: with phases at 0 s and 3 s,
    // the clip now ends at 8 s, not 5 s.
    cheering_.Kill();
    cheering_ = engine::After(5, {this, &ThemeWorldCup::EndGoal}).SetUnscaled().SetLife(*this);
    if (phase == 1) Show({cloud1, cloud2});
    if (phase == 2) Show({smoke1, smoke2});
}

// Also runs on enabling, so the theme begins in the same faint resting state that follows a goal.
void ThemeWorldCup::EndGoal() const {
    StopClip(goal);
    if (goalRend) engine::FadeTo(*goalRend, 0.1f, 0.1);
}

}  // namespace game
