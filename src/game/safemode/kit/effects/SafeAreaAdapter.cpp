/*
 * Sets the anchored y of its box to -170 if height divided by width is at least 2, and keeps x. A
 * screen of 1080 by 2400 gives 2.22 and qualifies.
 */
#include "game/safemode/kit/effects/SafeAreaAdapter.h"

#include "engine/draw/Screen.h"
#include "engine/scene/Entity.h"
#include "engine/ui/RectBox.h"

namespace game::safemode {

void SafeAreaAdapter::OnCreated() {
    constexpr float kTall = 2, kLower = -170;
    const engine::Vec2 screen = engine::TheScreen().Size();
    auto* box = Owner().Get<engine::RectBox>();
    if (box && screen.y / screen.x >= kTall) box->SetAnchoredPosition({box->AnchoredPosition().x, kLower});
}

}  // namespace game::safemode
