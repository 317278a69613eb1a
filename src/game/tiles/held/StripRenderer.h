#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Material;
class Mesh;
class MeshRenderer;
class SpriteRenderer;
}  // namespace engine

namespace game {

// Shows a tile that is no rectangle: glass cut to a strip, and a wider strip behind it. Its pictures are those of two
// sprites that are not seen themselves; so they can follow the mood.
class StripRenderer : public engine::Component {
public:
    using Vec2 = engine::Vec2;
    using Vec3 = engine::Vec3;

    engine::Ref<engine::SpriteRenderer> glass, light;  // the light fills what is held
    bool _hasStroke = true;
    float _strokeWidth = 0.15f;                     // by which the strip behind is wider
    engine::Ref<engine::Material> _strokeMaterial;  // without one there is none

    // The strip is cut level at this height of the screen, in pixels, and shines above the cut while `held`.
    void WipeBelow(float screenY, bool held = true);
    void EndWipe();
    void SetAlpha(float alpha);
    void Show(bool on) const { Owner().SetActive(on); }

    DESCRIBED(StripRenderer, glass, light, _hasStroke, _strokeWidth, _strokeMaterial)

protected:
    void OnCreated() override;
    void OnDestroyed() override;
    void OnLateFrame() override;
    void SetHeights(float total, float held);
    engine::Mesh& MainMesh() const;
    engine::Mesh* StrokeMesh() const;

private:
    template <class T>
    void Set(const char* value, const T& to) const;
    void SetPicture(const engine::SpriteRenderer* from, const char* texture, const char* slices) const;
    engine::Ref<engine::MeshRenderer> main_, stroke_;
};

}  // namespace game
