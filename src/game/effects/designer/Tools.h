// What the components for designers share.
#pragma once
#include "engine/scene/Entity.h"

namespace game {

using Objects = std::vector<engine::Ref<engine::Entity>>;

// The mouse or the first finger.
struct PrimaryPointer {
    static bool WentDown();
    static bool IsHeld();
    static engine::Vec2 OnScreen();
    static engine::Vec2 InWorld();  // through the main camera
};

// Hears when the primary pointer goes down on a collider of its own object.
class TappedComponent : public engine::Component {
public:
    DESCRIBED(TappedComponent)

protected:
    void OnFrame() override;
    virtual void OnTap() {}
};

// The colour of an object's sprite, or else of its image; null when it has neither.
engine::Color* ColorOf(const engine::Ref<engine::Entity>& object);
// The colours of those objects that have one; a warning names the others.
Objects WithColor(const Objects& objects);

void DestroyAfter(engine::Entity& object, float seconds);
void ShowAnew(const engine::Ref<engine::Entity>& object);
float SecondsOfAnimation(const engine::Entity& object);  // 1 for an object without an animator

}  // namespace game
