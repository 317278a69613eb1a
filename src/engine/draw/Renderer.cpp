/*
 * Gives renderers their place in the drawing order, a material of their own on request, and the
 * paint they draw with. The sorting layers are one shared list of names; a renderer caches the
 * rank of its layer and looks it up again once the list's change count differs from the one it
 * saw.
 */
#include "engine/draw/Renderer.h"

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/material/Material.h"
#include "engine/scene/Entity.h"

namespace engine {
namespace {

struct SortingLayers {
    std::vector<std::string> names{"Default"};
    std::set<std::string> unknown;
    // Starts at 1, because 0 in a renderer's `layersKnown_` stands for a rank not looked up yet.
    std::uint32_t changes = 1;
};
PerRun<SortingLayers> layers;

int RankOf(const std::string& name) {
    const auto& names = layers->names;
    auto found = std::find(names.begin(), names.end(), name);
    if (found == names.end()) {
        // The set lets a name through to the log once, until the layers are set anew.
        if (layers->unknown.insert(name).second) LogWarning("there is no sorting layer " + name);
        found = std::find(names.begin(), names.end(), "Default");
    }
    return static_cast<int>(found - names.begin());
}

}  // namespace

void SetSortingLayers(std::vector<std::string> names) {
    // RankOf falls back on "Default", so it must be there: {"Back", "Front"} becomes Default 0,
    // Back 1, Front 2.
    if (std::find(names.begin(), names.end(), "Default") == names.end()) names.insert(names.begin(), "Default");
    layers->names = std::move(names);
    layers->unknown.clear();
    ++layers->changes;
}

void Renderer::SetSortingLayer(std::string name) {
    sortingLayer_ = std::move(name);
    layersKnown_ = 0;
}
DrawOrder Renderer::Order() const {
    if (layersKnown_ != layers->changes) {
        layersKnown_ = layers->changes;
        layerRank_ = RankOf(sortingLayer_);
    }
    return {layerRank_, sortingOrder, Owner().Position().z};
}

OwnedMaterial::~OwnedMaterial() {
    if (material) material->Destroy();
}
Material& OwnedMaterial::Of(const Component& owner, Ref<Material>& shown, std::shared_ptr<OwnedMaterial>& own) {
    // A renderer copied along with its `own` has another address than `owner`, so it gets its own
    // material here instead of sharing.
    if (own && own->owner == &owner && own->material && shown == own->material) return *shown;
    auto made = std::make_shared<OwnedMaterial>();
    made->material = shown ? shown->Copy() : Material::Make("shape");
    made->owner = &owner;
    // Only after the copying above: letting go of the old `own` may destroy the very material that
    // is shown.
    own = std::move(made);
    shown = own->material;
    return *shown;
}
Material& Renderer::OwnMaterial() { return OwnedMaterial::Of(*this, material, own_); }
Paint Renderer::PaintFor(const Texture* texture) const {
    Paint paint{.texture = texture};
    if (maskUse != MaskUse::None) paint.masking = maskUse == MaskUse::Inside ? Masking::Inside : Masking::Outside;
    if (!material) return paint;
    paint.material = material.Get();
    // The paint only points at the matrix and the values, so it must be used while owner and
    // renderer stand.
    paint.object = &Owner().WorldMatrix();
    if (!values.Empty()) paint.values = &values;
    return paint;
}

bool Renderer::SeenBy(const Camera& camera) const { return camera.cullingMask >> (Owner().layer & 31) & 1; }
void Renderer::OnEnabled() { TheDrawing().Add(*this); }
void Renderer::OnDisabled() { TheDrawing().Remove(*this); }

}  // namespace engine
