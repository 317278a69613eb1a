#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Material;
class Mesh;
class MeshRenderer;
class Sprite;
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
    engine::Color _mainColor, _holdColor;              // tints of both
    float _mainAlpha = 1, _holdAlpha = 1;
    bool _hasStroke = true;
    float _strokeWidth = 0.15f;                     // by which the strip behind is wider
    engine::Ref<engine::Material> _strokeMaterial;  // without one there is none

    // A strip that dissolves is cut level at this height of the screen, in pixels, and shines there.
    void WipeBelow(float screenY);
    void LetGo();  // what is left of it grows dim
    void EndWipe();
    void Show(bool on) const { Owner().SetActive(on); }

    DESCRIBED(StripRenderer, glass, light, _mainColor, _holdColor, _mainAlpha, _holdAlpha, _hasStroke, _strokeWidth,
              _strokeMaterial)

protected:
    void OnCreated() override;
    void OnDestroyed() override;
    void OnLateFrame() override;
    virtual std::string MeshName(bool isStroke) const = 0;
    virtual bool Dissolves() const { return false; }  // under the finger, rather than fill with light from its foot
    void SetHeights(float total, float held);
    engine::Mesh& MainMesh() const;
    engine::Mesh* StrokeMesh() const;

private:
    template <class T>
    void Set(const char* value, const T& to) const;
    void ShowHeld(bool isHeld, float alpha) const;
    void SetPicture(const engine::Sprite* sprite, const char* texture, const char* slices) const;
    engine::Ref<engine::MeshRenderer> main_, stroke_;
    engine::Ref<engine::Sprite> shownGlass_;
};

}  // namespace game
