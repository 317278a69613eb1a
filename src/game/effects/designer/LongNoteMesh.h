#pragma once
#include "game/effects/designer/Tools.h"

namespace engine {
class Material;
class Mesh;
class MeshRenderer;
class Texture;
}  // namespace engine

namespace game {

// A ribbon along points, with rounded corners and a cap at each end, shown by the mesh renderer beside it.
class LongNoteMesh : public engine::Component {
public:
    using Points = std::vector<engine::Vec3>;
    engine::Ref<engine::Entity> listOfPositions;  // the objects below it mark the points
    float noteWidth = 0.3f;
    engine::Ref<engine::Texture> slicedTexture;  // its halves are the caps, its middle row is all between
    engine::Ref<engine::Material> noteMaterial;
    float endCapsHeight = 0.2f;  // half a cap
    bool FixedEndCapRotation = false;
    float cornerRadius = 0.2f;
    int cornerSegments = 4;

    const Points& GetPoints() const { return points; }  // from the lowest
    void ReloadPointsFromChildren();
    void UpdatePoints(Points list);  // fewer than two are ignored
    bool Covers(engine::Vec2 world) const;
    static Points ApplyRoundedCorners(const Points& line, float radius, int segments);

    DESCRIBED(LongNoteMesh, listOfPositions, noteWidth, slicedTexture, noteMaterial, endCapsHeight, FixedEndCapRotation,
              cornerRadius, cornerSegments)

private:
    void OnCreated() override;
    void OnDestroyed() override;
    void GenerateMesh();

    Points points;
    engine::Ref<engine::Mesh> mesh_;
};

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
