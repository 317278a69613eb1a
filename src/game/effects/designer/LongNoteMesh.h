#pragma once

namespace engine {
class Material;
class Mesh;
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

}  // namespace game
