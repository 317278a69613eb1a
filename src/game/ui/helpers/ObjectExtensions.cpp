/*
 * Makes one sprite renderer a double of another: first the fields that decide how it draws, then
 * the layer and placement of the object that carries it.
 */
#include "game/ui/helpers/ObjectExtensions.h"

#include "engine/draw/SpriteRenderer.h"

namespace game {

void CopyProperties(engine::SpriteRenderer& self, const engine::SpriteRenderer& targetToCopy, bool copyMaterial) {
    self.sprite = targetToCopy.sprite;
    self.color = targetToCopy.color;
    self.sortingOrder = targetToCopy.sortingOrder;
    self.SetSortingLayer(targetToCopy.SortingLayer());
    self.flipX = targetToCopy.flipX;
    self.flipY = targetToCopy.flipY;
    self.maskUse = targetToCopy.maskUse;
    self.mode = targetToCopy.mode;
    self.size = targetToCopy.size;
    self.adaptiveThreshold = targetToCopy.adaptiveThreshold;
    // Without the flag the renderer keeps the material it already has.
    if (copyMaterial) self.material = targetToCopy.material;

    engine::Entity& object = self.Owner();
    const engine::Entity& model = targetToCopy.Owner();
    object.layer = model.layer;
    object.SetPosition(model.Position());
    object.SetRotation(model.Rotation());
    // The scale is copied as a local one, so both look equally large only where their parents are
    // scaled alike.
    object.SetLocalScale(model.LocalScale());
}

}  // namespace game
