/*
 * Makes a blurred still of a backdrop, and steps through pools of backdrops on taps.
 * SwitchBackground activates the next object at once and lets the old one leave in a routine.
 * SwitchBackgroundWithTransition hides its whole pool while a copied template plays both pictures,
 * then shows the new one. Both keep their place in an index that changes before the routine
 * starts, so the routines read the latest choice when they resume.
 */
#include "game/effects/designer/Backgrounds.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Texture.h"
#include "engine/draw/material/Material.h"
#include "engine/input/Input.h"
#include "engine/motion/animators/Animator.h"
#include "engine/scene/World.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/RectBox.h"
#include "game/effects/Showing.h"

namespace game {
namespace {

constexpr float kTransitionSeconds = 2.8f;
constexpr float kOutOfSight = 10000;  // where the blurred copy is photographed

// Does nothing if either side is missing. The picture is copied only if both have a sprite
// renderer, but scale and position are copied regardless.
void Imitate(engine::Entity* actor, const engine::Ref<engine::Entity>& model) {
    if (!actor || !model) return;
    auto* sprite = actor->Get<engine::SpriteRenderer>();
    if (const auto* original = model->Get<engine::SpriteRenderer>(); original && sprite)
        sprite->sprite = original->sprite;
    actor->SetLocalScale(model->LocalScale());
    actor->SetPosition(model->Position());
}

}  // namespace

void BackgroundZoomBlur::OnFirstFrame() {
    const engine::Camera* main = engine::Camera::Main();
    if (!main || !originalBackground || !originalBackground->Get<engine::Renderer>() || !newRectangle) return;
    const glm::ivec2 size = glm::max(engine::RectBox::Need(newRectangle->Owner()).Size(), engine::Vec2(1));
    newRectangle->texture = renderTexture = &engine::Texture::MakeTarget(size.x, size.y);

    engine::Entity& studio = engine::Create("RenderCamera");
    studio.SetPosition({kOutOfSight, 0, -10});
    auto& camera = studio.Add<engine::Camera>();
    camera.orthographicSize = main->orthographicSize / zoomFactor;
    camera.target = renderTexture;

    // The copy is a child of the studio, so it goes when the studio is destroyed.
    engine::Entity& copy = engine::Copy(*originalBackground, &studio);
    copy.SetPosition({kOutOfSight, 0, 0});
    engine::Material& blur = copy.Get<engine::Renderer>()->OwnMaterial();
    blur.SetShader(blurShader);
    blur.Set("_BlurSize", blurSize);
    camera.Start([&studio]() -> engine::Routine {
        while (!engine::TheDrawing().Capture()) co_await engine::NextFrame();  // draws with all cameras, once it can
        DestroyAfter(studio, 0);
    });
}

void BackgroundZoomBlur::OnDestroyed() {
    if (renderTexture) renderTexture->Destroy();
}

void SwitchBackground::OnFirstFrame() { ShowOnly(objectPool, currentIndex); }

void SwitchBackground::OnFrame() {
    if (engine::TheInput().Down(engine::Key::Space)) OnTap();
    else TappedComponent::OnFrame();
}

// Past the last object it wraps to 0: in a pool of three, 2 leads to 0.
void SwitchBackground::OnTap() { PerformSwitch(IsIndexOf(currentIndex + 1, objectPool) ? currentIndex + 1 : 0); }

void SwitchBackground::PerformSwitch(int nextIndex) {
    if (nextIndex == currentIndex || !IsIndexOf(nextIndex, objectPool)) return;
    if (const auto& next = objectPool[static_cast<std::size_t>(nextIndex)]) {
        next->SetActive(true);
        // The largest value asks for the last place among the siblings, 0 for the first.
        next->SetSiblingIndex(TargetIsOnTop ? std::numeric_limits<std::size_t>::max() : 0);
    }
    // Stores the new index and hands the old one to Leave in one step.
    Start(Leave(std::exchange(currentIndex, nextIndex)));
}

engine::Routine SwitchBackground::Leave(int index) {
    if (!IsIndexOf(index, objectPool)) co_return;
    const engine::Ref<engine::Entity> old = objectPool[static_cast<std::size_t>(index)];
    if (auto* animator = old && ExpectAnimator ? old->Get<engine::Animator>() : nullptr) {
        animator->SetTrigger("out");
        co_await engine::EndOfFrame();
        // The object may have been destroyed during the wait, so it is tested again before its
        // animation is measured.
        if (old) co_await engine::Seconds(SecondsOfAnimation(*old));
    }
    // With two objects and two quick taps, the index goes 0, 1, 0; the first Leave(0) then ends
    // with 0 current and must keep it shown.
    Show(old, index == currentIndex);  // it may have come round again
}

void SwitchBackgroundWithTransition::OnTap() {
    if (objectPool.empty() || !transitionTemplate) return;
    engine::Entity& transition = engine::Copy(*transitionTemplate, transitionTemplate->Parent());
    transition.SetActive(true);
    Imitate(transition.Find("bg_before"), objectPool[currentObject]);
    // Advances between the two calls, so the first takes the old backdrop and the second the new
    // one.
    currentObject = (currentObject + 1) % objectPool.size();
    Imitate(transition.Find("bg_after"), objectPool[currentObject]);
    if (auto* animator = transition.Get<engine::Animator>()) {
        animator->PlayFrom("TransitionAnimation", 0);
        animator->Update(0);
    }
    DestroyAfter(transition, SecondsOfAnimation(transition));
    ShowOnly(objectPool, -1);
    // Ends a wait left from an earlier tap, which would otherwise show a backdrop in the middle of
    // this transition.
    EndRoutines();
    Start(ShowLater());
}

engine::Routine SwitchBackgroundWithTransition::ShowLater() {
    // The pool stays hidden for this fixed time, while the transition copy lives as long as its
    // own animation. A shorter animation leaves a gap with neither on show.
    co_await engine::Seconds(kTransitionSeconds);
    Show(objectPool[currentObject], true);
}

}  // namespace game
