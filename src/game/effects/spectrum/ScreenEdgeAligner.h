#pragma once

namespace engine {
class Camera;
}  // namespace engine

namespace game {

enum class ScreenEdge : int { Top = 0, Bottom = 1, Left = 2, Right = 3 };

DESCRIBED_ENUM(ScreenEdge, Top, Bottom, Left, Right)

struct AlignedObject {
    engine::Ref<engine::Entity> target;
    ScreenEdge edge = ScreenEdge::Bottom;
    float offset = 0;  // inwards, in units
    DESCRIBED(AlignedObject, target, edge, offset)
};

// Pins objects to the edges of the screen, once.
class ScreenEdgeAligner : public engine::Component {
public:
    engine::Ref<engine::Camera> targetCamera;  // none: the main one
    std::vector<AlignedObject> objects;

    void AlignAll() const;
    void AlignToEdge(const AlignedObject& item) const;
    DESCRIBED(ScreenEdgeAligner, targetCamera, objects, AlignAll)

private:
    void OnFirstFrame() override { AlignAll(); }
};

}  // namespace game
