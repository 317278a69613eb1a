/*
 * Keeps one entry for each name. At finds it or adds one that is zero and has no texture; the
 * reference it gives holds only until another name is added, which may move the list.
 */
#include "engine/draw/material/ShaderValues.h"

#include "engine/draw/Texture.h"

namespace engine {

void ShaderValues::Set(std::string_view name, const Texture* texture) {
    At(name).texture = const_cast<Texture*>(texture);
}
const ShaderValues::Value* ShaderValues::Find(std::string_view name) const {
    for (const auto& [known, value] : values_) {
        if (known == name) return &value;
    }
    return nullptr;
}
ShaderValues::Value& ShaderValues::At(std::string_view name) {
    if (const Value* known = Find(name)) return const_cast<Value&>(*known);
    return values_.emplace_back(name, Value()).second;
}

}  // namespace engine
