/*
 * Hides the change from one object to the next behind an animated copy of a template. The copy's
 * two children take the sprite, scale and position of the old and the new object, the whole pool
 * is hidden, and ShowLater brings up the new object after a fixed wait.
 */
#include "game/effects/designer/SwitchBackgroundWithTransition.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/animators/Animator.h"
#include "engine/scene/World.h"
#include "game/effects/Showing.h"

namespace game {
namespace {

constexpr float kTransitionSeconds = 2.8f;

void Imitate(engine::Entity* actor, const engine::Ref<engine::Entity>& model) {
    if (!actor || !model) return;
    auto* sprite = actor->Get<engine::SpriteRenderer>();
    if (const auto* original = model->Get<engine::SpriteRenderer>(); original && sprite)
        sprite->sprite = original->sprite;
    actor->SetLocalScale(model->LocalScale());
    actor->SetPosition(model->Position());
}

}  // namespace

void SwitchBackgroundWithTransition::OnTap() {
    if (objectPool.empty() || !transitionTemplate) return;
    engine::Entity& transition = engine::Copy(*transitionTemplate, transitionTemplate->Parent());
    transition.SetActive(true);
    Imitate(transition.Find("bg_before"), objectPool[currentObject]);
    // The index moves on between the two imitations: the first needs the old object, the second
    // the new one.
    currentObject = (currentObject + 1) % objectPool.size();
    Imitate(transition.Find("bg_after"), objectPool[currentObject]);
    if (auto* animator = transition.Get<engine::Animator>()) {
        animator->PlayFrom("TransitionAnimation", 0);
        animator->Update(0);
    }
    DestroyAfter(transition, SecondsOfAnimation(transition));
    ShowOnly(objectPool, -1);
    // Without this, a tap 1 s into a transition would leave the earlier wait running, and it would
    // show the new object after another 1.8 s instead of 2.8 s.
    EndRoutines();
    Start(ShowLater());
}

engine::Routine SwitchBackgroundWithTransition::ShowLater() {
    co_await engine::Seconds(kTransitionSeconds);
    Show(objectPool[currentObject], true);
}

}  // namespace game
