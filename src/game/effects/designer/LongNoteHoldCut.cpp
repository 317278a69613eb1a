/*
 * Each frame looks for a height at which the note is held, from a line's object or from the
 * pointer. If there is one, the ribbon's points below it give way to a single cut point, and
 * LongNoteMesh rebuilds itself from the shorter list; at the top the owner is destroyed instead.
 * isHolding carries the result into the next frame, where it lets a line keep its grip, and it
 * also picks the material.
 */
#include "game/effects/designer/LongNoteHoldCut.h"

#include "engine/draw/Camera.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/material/Material.h"
#include "engine/scene/World.h"
#include "game/effects/Showing.h"
#include "game/effects/designer/LongNoteMesh.h"

namespace game {

using engine::Vec2;

using engine::Vec3;

void LongNoteHoldCut::OnCreated() { ShowOnly(ObjectsToPlayAtHoldPositionOnDestroy, -1); }

void LongNoteHoldCut::OnFirstFrame() {
    renderer_ = Owner().Get<engine::MeshRenderer>();
    if (!renderer_ || !renderer_->material) return;
    originalMaterial = renderer_->material;
    if (!holdingNoteMaterial && !holdingSlicedTexture) return;
    // The change of picture goes to a copy, so other users of the source material are untouched.
    // The copy belongs to this component, which destroys it in OnDestroyed.
    holdingMaterialInstance = &(holdingNoteMaterial ? holdingNoteMaterial : originalMaterial)->Copy();
    holdingMaterialInstance->picture = holdingSlicedTexture ? holdingSlicedTexture : originalMaterial->picture;
}

void LongNoteHoldCut::OnDestroyed() {
    if (holdingMaterialInstance) holdingMaterialInstance->Destroy();
}

void LongNoteHoldCut::OnFrame() {
    if (!longNoteMesh || longNoteMesh->GetPoints().size() < 2) return;
    const std::optional<float> height = IsAutoHold && HoldTriggerAtYPosition ? HeightOfLine() : HeightOfPointer();
    isHolding = height.has_value();
    if (renderer_ && holdingMaterialInstance)
        renderer_->material = isHolding ? holdingMaterialInstance : originalMaterial;
    if (height) HandleHoldAtY(*height);
    else ShowOnly(ObjectsToPlayAtHoldPosition, -1);
}

// A line that holds the note keeps it, even where a frame carries it past the top.
std::optional<float> LongNoteHoldCut::HeightOfLine() const {
    const float line = HoldTriggerAtYPosition->Position().y, local = Owner().ToLocal({0, line, 0}).y;
    const auto& points = longNoteMesh->GetPoints();
    // isHolding still has the last frame's value here, because OnFrame sets it after this call.
    // With points from 0 to 3, a line that goes from 2.9 to 3.2 in one frame still counts, and
    // HandleHoldAtY can finish the note.
    return local >= points.front().y && (isHolding || local <= points.back().y) ? std::optional(line) : std::nullopt;
}

// The pointer keeps the height at which it came down.
std::optional<float> LongNoteHoldCut::HeightOfPointer() {
    if (PrimaryPointer::WentDown()) lockedScreenY_ = PrimaryPointer::OnScreen().y;
    else if (!PrimaryPointer::IsHeld()) lockedScreenY_.reset();
    const engine::Camera* camera = engine::Camera::Main();
    if (!lockedScreenY_ || !camera) return {};
    // Only the height is locked: x follows the pointer, so sliding sideways off the ribbon lets
    // go, while moving up or down changes nothing.
    const Vec2 at = camera->ScreenToWorld({PrimaryPointer::OnScreen().x, *lockedScreenY_, 0});
    return longNoteMesh->Covers(at) ? std::optional(at.y) : std::nullopt;
}

void LongNoteHoldCut::HandleHoldAtY(float worldY) {
    if (!longNoteMesh || longNoteMesh->GetPoints().size() < 2) return;
    LongNoteMesh::Points points = longNoteMesh->GetPoints();
    const float height = Owner().ToLocal({0, worldY, 0}).y;
    // This must come before the search: with a threshold of zero or more, whatever gets past it
    // has the last point above the height, so the search finds a point to dereference.
    if (height >= points.back().y - destroyThreshold) {
        ShowOnly(ObjectsToPlayAtHoldPosition, -1);
        ShowAt(ObjectsToPlayAtHoldPositionOnDestroy, points.back());
        return engine::Destroy(Owner());
    }
    const auto above = std::ranges::find_if(points, [height](Vec3 point) { return point.y > height; });
    Vec3 cut = *above;
    // Between points at (0, 0) and (1, 2), a height of 0.5 is a quarter of the way, so the cut is
    // at x 0.25. Below the first point, as on the lower cap, there is nothing to mix with and its
    // x is kept.
    if (above != points.begin()) cut = glm::mix(above[-1], cut, (height - above[-1].y) / (cut.y - above[-1].y));
    cut.y = height;
    points.erase(points.begin(), above);
    // The lowest point goes in last, which is fine because UpdatePoints sorts by height. At least
    // the top point remains besides it, so the list keeps the two it needs.
    points.push_back(cut);
    longNoteMesh->UpdatePoints(std::move(points));
    ShowAt(ObjectsToPlayAtHoldPosition, cut);
}

void LongNoteHoldCut::ShowAt(const Objects& objects, Vec3 local) const {
    for (const auto& object : objects) {
        if (object) object->SetPosition(Owner().ToWorld(local));
        Show(object, true);
    }
}

}  // namespace game
