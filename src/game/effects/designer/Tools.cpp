/*
 * Helpers that the other effects build on: reading the primary pointer, turning a press into
 * OnTap, finding colours, and showing or destroying objects by time. They keep no state between
 * calls. A press is tested in world coordinates against the colliders under it.
 */
#include "game/effects/designer/Tools.h"

#include "engine/base/Log.h"
#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/Input.h"
#include "engine/motion/Sequence.h"
#include "engine/motion/animators/Animator.h"
#include "engine/scene/World.h"
#include "engine/space/Collider.h"
#include "engine/space/Space.h"
#include "engine/ui/Image.h"
#include "game/effects/Showing.h"

namespace game {

bool PrimaryPointer::WentDown() {
    const engine::Touch* touch = engine::TheInput().Find(0);
    return touch && touch->phase == engine::TouchPhase::Began;
}

bool PrimaryPointer::IsHeld() {
    const engine::Touch* touch = engine::TheInput().Find(0);
    return touch && !touch->Over();
}

engine::Vec2 PrimaryPointer::OnScreen() { return engine::TheInput().MousePosition(); }

engine::Vec2 PrimaryPointer::InWorld() {
    const engine::Camera* camera = engine::Camera::Main();
    // Without a main camera the screen position is returned unchanged.
    return camera ? engine::Vec2(camera->ScreenToWorld({OnScreen(), 0})) : OnScreen();
}

void TappedComponent::OnFrame() {
    if (!PrimaryPointer::WentDown()) return;
    const auto hits = engine::TheSpace().At(PrimaryPointer::InWorld());
    // Just the first hit counts, so a collider listed ahead of this object's own keeps the tap
    // from it.
    if (!hits.empty() && &hits.front()->Owner() == &Owner()) OnTap();
}

// The pointer leads into the component itself: writing through it recolours the object, and it
// must not outlive that component.
engine::Color* ColorOf(const engine::Ref<engine::Entity>& object) {
    if (!object) return nullptr;
    if (auto* sprite = object->Get<engine::SpriteRenderer>()) return &sprite->color;
    auto* image = object->Get<engine::Image>();
    return image ? &image->color : nullptr;
}

// Returns the objects themselves, in their order. Null entries are dropped without a warning.
Objects WithColor(const Objects& objects) {
    Objects found;
    for (const auto& object : objects) {
        if (ColorOf(object)) found.push_back(object);
        else if (object)
            engine::LogWarning(object->name + " has neither a sprite renderer nor an image; it is skipped.");
    }
    return found;
}

void DestroyAfter(engine::Entity& object, float seconds) {
    engine::After(seconds, {object, [&object] { engine::Destroy(object); }});
}

void ShowAnew(const engine::Ref<engine::Entity>& object) {
    // Hiding first makes an object that is already visible go through activation again.
    Show(object, false);
    Show(object, true);
}

float SecondsOfAnimation(const engine::Entity& object) {
    const auto* animator = object.Get<engine::Animator>();
    // The fallback of one second also decides how long a burst without an animator lives.
    return animator ? animator->StateSeconds() : 1;
}

}  // namespace game
