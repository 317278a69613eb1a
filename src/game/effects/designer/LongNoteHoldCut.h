#pragma once
#include "game/effects/designer/Tools.h"

namespace engine {
class Material;
class MeshRenderer;
class Texture;
}  // namespace engine

namespace game {

class LongNoteMesh;

// Eats a ribbon away from below while the pointer or a line holds it, and destroys it at its top.
class LongNoteHoldCut : public engine::Component {
public:
    engine::Ref<LongNoteMesh> longNoteMesh;
    Objects ObjectsToPlayAtHoldPosition;
    Objects ObjectsToPlayAtHoldPositionOnDestroy;  // must not be below the note
    float destroyThreshold = 0.01f;
    engine::Ref<engine::Texture> holdingSlicedTexture;
    engine::Ref<engine::Material> holdingNoteMaterial;
    bool IsAutoHold = false;
    engine::Ref<engine::Entity> HoldTriggerAtYPosition;

    void HandleHoldAtY(float worldY);
    DESCRIBED(LongNoteHoldCut, longNoteMesh, ObjectsToPlayAtHoldPosition, ObjectsToPlayAtHoldPositionOnDestroy,
              destroyThreshold, holdingSlicedTexture, holdingNoteMaterial, IsAutoHold, HoldTriggerAtYPosition)

private:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDestroyed() override;
    std::optional<float> HeightOfLine() const;  // where it holds the note, in the world
    std::optional<float> HeightOfPointer();
    void ShowAt(const Objects& objects, engine::Vec3 local) const;

    engine::Ref<engine::MeshRenderer> renderer_;
    engine::Ref<engine::Material> originalMaterial, holdingMaterialInstance;
    std::optional<float> lockedScreenY_;
    bool isHolding = false;
};

}  // namespace game
