/*
 * Lets a hero start dialogs with what is near him, and makes his fallback respawn point.
 * CreatePoint has to run first unless a point was given, because DeteMinate does nothing without
 * one.
 */
#include "game/safemode/tabbyfray/hero/Talk.h"

#include "engine/input/Input.h"
#include "engine/space/Collider.h"
#include "game/safemode/tabbyfray/core/DebugExt.h"
#include "game/safemode/tabbyfray/core/Layers.h"
#include "game/safemode/tabbyfray/story/ITalker.h"

namespace game::tabbyfray {

void Talk::CreatePoint(engine::Entity& hero) {
    if (point) return;
    point = engine::Create("DialogueDetectionPoint", &hero);
    // The offset is local to the hero, so the point moves along with him.
    point->SetLocalPosition({0.5f, 0.5f, 0});
}
void Talk::DeteMinate(const engine::Entity& hero) const {
    // Reacts to the release of the key, so holding it down does not start dialogs over and over.
    if (!point || !engine::TheInput().Up(engine::Key::Space)) return;
    const engine::Vec2 here(point->Position());
    for (const engine::Ref<engine::Collider> found : engine::TheSpace().InCircle(here, radius, MaskOf(kInteractable))) {
        DebugExt::LogEditor("MeMe Interact");
        // The circle may take in the hero's own collider, which is passed over.
        if (!found || &found->Owner() == &hero) continue;
        DebugExt::LogEditor("MeMe dialogController");
        if (auto* talker = found->Owner().Get<ITalker>()) talker->StartDialog();
    }
}

engine::Ref<engine::Entity> DefaultRespawnPoint(const engine::Entity& hero) {
    // Created without a parent, so it stays in place when the hero walks away.
    engine::Entity& point = engine::Create("DefaultRespawnPoint");
    point.SetPosition(hero.Position());
    return point;
}

}  // namespace game::tabbyfray
