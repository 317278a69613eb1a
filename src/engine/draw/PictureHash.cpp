#include "engine/draw/PictureHash.h"

#include "engine/draw/Gpu.h"
#include "engine/draw/Texture.h"
#include "engine/draw/material/Material.h"
#include "engine/draw/material/Shader.h"
#include "engine/time/Clock.h"

namespace engine {

static void MixIn(std::size_t& hash, const Material& material, const Paint& paint) {
    const Shader* shader = material.GetShader();
    const Texture* picture = material.picture.Get();
    MixIn(hash, &shader);
    MixIn(hash, &picture);
    MixIn(hash, &material.pictureScale);
    MixIn(hash, &material.pictureOffset);
    MixIn(hash, &material.source);
    MixIn(hash, &material.destination);
    if (paint.object) MixIn(hash, paint.object);
    for (const std::string& keyword : material.Keywords()) MixIn(hash, keyword.data(), keyword.size());
    if (!shader) return;
    for (const Shader::Property& property : shader->Properties()) {
        const ShaderValues::Value* value = paint.values ? paint.values->Find(property.name) : nullptr;
        if (!value) value = material.Values().Find(property.name);
        if (!value) continue;
        const Texture* texture = value->texture.Get();
        MixIn(hash, &value->numbers);
        MixIn(hash, &texture);
    }
    if (TheGpu().Moves(material)) MixIn(hash, &TheClock().time);
}

void MixIn(std::size_t& hash, const DrawList::Call& call) {
    const unsigned state[] = {call.picture, static_cast<unsigned>(call.paint.blend),
                              static_cast<unsigned>(call.paint.masking), call.paint.level, call.clearsMasks};
    MixIn(hash, &state);
    if (call.clip) MixIn(hash, &*call.clip);
    if (call.paint.material) MixIn(hash, *call.paint.material, call.paint);
}

}  // namespace engine
