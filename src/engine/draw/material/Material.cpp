/*
 * Makes materials and answers what each name stands for in them. SetShader forgets the shader
 * found before and looks for the new one at once; Check and ValueOf then ask GetShader what it
 * declares. A material's own values come before the initial ones of its shader. What was found for
 * a name is shared between materials, and each fault is logged once.
 */
#include "engine/draw/material/Material.h"

#include "engine/base/Log.h"
#include "engine/base/types/Kept.h"
#include "engine/draw/Rehearsal.h"
#include "engine/draw/material/Shader.h"
#include "engine/scene/Assets.h"

namespace engine {
namespace {

struct Told {  // what the log has said already
    std::set<std::string> faults;
    void Say(const std::string& fault) {
        if (faults.insert(fault).second) LogError(fault);
    }
};
PerRun<Told> told;
PerRun<std::map<std::string, std::shared_ptr<Object>>> shaders;  // that were asked for; they stay for the run
PerRun<Kept<Material>> materials;

}  // namespace

Material& Material::Make(std::string shader) {
    Material& material = materials->Add(new Material);
    material.SetShader(std::move(shader));
    EnlistForRehearsal(material);
    return material;
}
Material& Material::Copy() const {
    // Make sets the shader and enlists the copy; the values then go over without Check, so even
    // those that the present shader does not know are kept.
    Material& copy = Make(shader_);
    copy.values_ = values_;
    copy.keywords_ = keywords_;
    copy.picture = picture;
    copy.pictureScale = pictureScale;
    copy.pictureOffset = pictureOffset;
    copy.source = source;
    copy.destination = destination;
    return copy;
}
void Material::Destroy() { materials->Drop(*this); }
Material::~Material() = default;

void Material::OnEnabled() {
    // Set drops what the shader does not declare, so the shader must be in place before the
    // values.
    SetShader(shader);
    EnlistForRehearsal(*this);
    for (const auto& [name, value] : numbers) Set(name, value);
    for (const auto& [name, value] : colors) Set(name, value);
    for (const auto& [name, value] : vectors) Set(name, value);
    for (const auto& [name, value] : textures) Set(name, value.Get());
    for (const std::string& keyword : keywords) Enable(keyword);
}

void Material::SetShader(std::string name) {
    shader_ = std::move(name);
    found_ = nullptr;
    sought_ = false;
    GetShader();
}
const Shader* Material::GetShader() const {
    if (sought_) return found_.Get();
    sought_ = true;
    auto known = shaders->find(shader_);
    if (known == shaders->end()) {
        const std::string path = "shaders/" + shader_;
        const bool exists = !TheAssets().File(path, ".frag").empty();
        // A missing shader is entered as null, so the next material that asks for this name does
        // not look for the file again.
        known = shaders->emplace(shader_, exists ? TheAssets().Keep(NameOf<Shader>(), path) : nullptr).first;
        if (!exists) told->Say("there is no shader " + shader_);
    }
    found_ = static_cast<Shader*>(known->second.get());
    return found_.Get();
}

bool Material::Has(std::string_view property) const {
    const Shader* s = GetShader();
    return s && s->Find(property);
}
bool Material::Check(std::string_view property) const {
    if (Has(property)) return true;
    if (GetShader()) told->Say("shader " + shader_ + " has no " + std::string(property));
    return false;
}
const ShaderValues::Value& Material::ValueOf(std::string_view property) const {
    // It is returned by reference and so must outlive the call; it reads as 0 and as no texture.
    static const ShaderValues::Value none;
    if (const auto* own = values_.Find(property)) return *own;
    return Check(property) ? GetShader()->Find(property)->initial : none;
}
Color Material::GetColor(std::string_view property) const {
    const Vec4 v = Vector(property);
    return {v.x, v.y, v.z, v.w};
}

void Material::Enable(std::string_view keyword, bool on) {
    if (on) keywords_.emplace(keyword);
    else if (const auto known = keywords_.find(keyword); known != keywords_.end()) keywords_.erase(known);
}
void Material::SetBlend(Blend blend) {
    // Multiply gives new * old + old * (1 - alpha). Black at alpha 0.5 over 0.8 leaves 0 + 0.8 *
    // 0.5 = 0.4, and where alpha is 0 the old colour stays.
    source = blend == Blend::Multiply ? BlendFactor::DstColor : BlendFactor::One;
    destination = blend == Blend::Add ? BlendFactor::One : BlendFactor::OneMinusSrcAlpha;
}

}  // namespace engine
