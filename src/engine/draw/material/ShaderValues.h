#pragma once
#include "engine/base/math/Math.h"
#include "engine/base/types/Ref.h"

namespace engine {

class Texture;

// Named values for a shader: numbers, colours, vectors, matrices and textures, as its source declares them.
class ShaderValues {
public:
    struct Value {
        Mat4 numbers{0};  // the first column is enough for all but matrices
        Ref<Texture> texture;
    };
    template <class N>
        requires std::is_arithmetic_v<N>
    void Set(std::string_view name, N number) {
        At(name).numbers[0][0] = static_cast<float>(number);
    }
    void Set(std::string_view name, Color c) { At(name).numbers[0] = {c.r, c.g, c.b, c.a}; }
    void Set(std::string_view name, Vec2 v) { At(name).numbers[0] = {v, 0, 0}; }
    void Set(std::string_view name, Vec3 v) { At(name).numbers[0] = {v, 0}; }
    void Set(std::string_view name, Vec4 v) { At(name).numbers[0] = v; }
    void Set(std::string_view name, const Mat4& m) { At(name).numbers = m; }
    void Set(std::string_view name, const Texture* texture);  // none is white
    const Value* Find(std::string_view name) const;
    bool Empty() const { return values_.empty(); }
    void Clear() { values_.clear(); }

private:
    Value& At(std::string_view name);
    std::vector<std::pair<std::string, Value>> values_;  // few, and seldom set: looked for one by one
};

}  // namespace engine
