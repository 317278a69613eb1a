#pragma once
#include "engine/draw/Renderer.h"
#include "engine/ui/RectBox.h"

namespace engine {

// Whatever shows itself on a canvas: pictures, texts, particles. Several on one object lie above each other in their
// order. All fields may be changed at any time.
class Graphic : public Component {
public:
    Color color;
    bool takesTouches = true;
    Vec4 touchMargin{0};          // left, top, right, bottom: fingers meet it there, too
    Ref<Material> material;       // shared: a change of it is seen on all who have it. None: plainly
    ShaderValues values;          // of this one alone, before those of the material
    Material& OwnMaterial();      // a copy for this one alone, from the first call on
    Blend blend = Blend::Normal;  // without a material, which has its own

    RectBox& Box() const { return RectBox::Need(Owner()); }
    virtual void Prepare() const {}  // before anything of its canvas is drawn
    // Adds four corners for each piece, counter-clockwise, in the box's own coordinates.
    virtual void Fill(std::vector<Vertex>& corners) const = 0;
    virtual const Texture* Picture() const { return nullptr; }  // asked after Fill; none is plain colour
    virtual bool TakesTouches() const { return takesTouches; }
    virtual bool Touches(Vec2 local) const;  // whether a finger there meets it

    void SetColor(Color c) { color = c; }
    void SetAlpha(float alpha) { color.a = alpha; }

protected:
    void OnCreated() override;  // overrides of these hooks call the base class
    void OnEnabled() override;
    void OnDisabled() override;
    DESCRIBED(Graphic, color, takesTouches, touchMargin, material, blend, (own_, Mark::LeftOut), SetAlpha)

private:
    std::shared_ptr<OwnedMaterial> own_;
};

// Stands beside a graphic and rewrites its corners before they are drawn: gradients, shadows, waves. Several work on
// what the one before has made.
class GraphicEffect : public Component {
public:
    virtual void Change(std::vector<Vertex>& corners, const Graphic& of) const = 0;

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    DESCRIBED(GraphicEffect)
};

}  // namespace engine
