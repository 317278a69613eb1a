#include "engine/ui/effects/Mask.h"

#include "engine/base/PerRun.h"
#include "engine/draw/material/Material.h"
#include "engine/ui/Graphic.h"

namespace engine {

void Mask::OnEnabled() { RectBox::On(Owner()).parts.mask = this; }
void Mask::OnDisabled() {
    RectBox* box = RectBox::Of(Owner());
    if (box && box->parts.mask == this) box->parts.mask = nullptr;
}

const Material& Mask::GetMaterial(const Graphic& shape) const {
    static PerRun<Ref<Material>> material;
    if (!*material) *material = Material::Make("softmask");
    std::vector<Vertex> corners;
    shape.Fill(corners);
    if (corners.empty()) corners.resize(1);
    Vertex low = corners[0], high = low;
    for (const Vertex& v : corners) {
        if (v.at.x + v.at.y < low.at.x + low.at.y) low = v;
        if (v.at.x + v.at.y > high.at.x + high.at.y) high = v;
    }
    values_.Set("_Mask", shape.Picture());
    values_.Set("_Area", Vec4(Vec2(low.at), glm::max(Vec2(high.at - low.at), Vec2(0.001f))));
    values_.Set("_Part", Vec4(low.uv, high.uv - low.uv));
    values_.Set("_Inverted", inverted ? 1 : 0);
    return **material;
}

}  // namespace engine
