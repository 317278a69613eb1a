#pragma once
#include "engine/draw/DrawList.h"
#include "engine/draw/material/ShaderValues.h"
#include "engine/scene/Component.h"

namespace engine {

class Camera;
class Material;

// Where something stands among all that is seen: what comes later covers what comes before, and is touched first.
struct DrawOrder {
    int layer = 0, order = 0;
    float z = 0;  // smaller is nearer
    friend bool operator==(const DrawOrder&, const DrawOrder&) = default;
    friend bool operator<(const DrawOrder& a, const DrawOrder& b) {
        if (a.layer != b.layer) return a.layer < b.layer;
        return a.order != b.order ? a.order < b.order : a.z > b.z;
    }
};

// The sorting layers by name, later ones in front. There is "Default" before any are set.
void SetSortingLayers(std::vector<std::string> names);

// Whether something is seen only where sprite masks are, or only where they are not.
enum class MaskUse : std::uint8_t { None, Inside, Outside };
DESCRIBED_ENUM(MaskUse, None, Inside, Outside)

// A renderer's own material, kept as long as it or a copy of it lives.
struct OwnedMaterial {
    Ref<Material> material;
    const Component* owner = nullptr;
    ~OwnedMaterial();
    // The one of `owner`, which now shows it, made when there is none.
    static Material& Of(const Component& owner, Ref<Material>& shown, std::shared_ptr<OwnedMaterial>& own);
    DESCRIBED(OwnedMaterial, material)
};

// Whatever draws itself in the world. Cameras whose mask has its object's layer show it.
class Renderer : public Component {
public:
    int sortingOrder = 0;
    const std::string& SortingLayer() const { return sortingLayer_; }
    void SetSortingLayer(std::string name);
    DrawOrder Order() const;

    Ref<Material> material;   // shared: a change of it is seen on all who have it. None: plainly
    ShaderValues values;      // of this renderer alone, before those of the material
    Material& OwnMaterial();  // a copy for this renderer alone, from the first call on
    MaskUse maskUse = MaskUse::None;

    // Right at once after any change, also of what is hidden or inactive.
    virtual Bounds WorldBounds() const = 0;
    virtual void Draw(DrawList& list) const = 0;  // in world coordinates
    // Over everything that cameras show, in pixels of the phone's screen from its lower left.
    virtual bool OnScreen() const { return false; }
    virtual bool SeenBy(const Camera& camera) const;

protected:
    void OnEnabled() override;  // overrides of these hooks call the base class
    void OnDisabled() override;
    Paint PaintFor(const Texture* texture) const;
    DESCRIBED(Renderer, (SortingLayer, Sets(&Renderer::SetSortingLayer), "sortingLayer"), sortingOrder, material,
              maskUse, (own_, Mark::LeftOut))

private:
    friend class Drawing;
    std::shared_ptr<OwnedMaterial> own_;
    std::string sortingLayer_ = "Default";
    mutable int layerRank_ = 0;
    mutable std::uint32_t layersKnown_ = 0;
    std::size_t place_ = 0;  // among all that are drawn
};

}  // namespace engine
