#pragma once
#include "engine/draw/material/ShaderValues.h"

namespace engine {

// What a material paints with: resources/shaders/NAME.frag, with a NAME.vert beside it where shape.vert will not do.
// Sources say what they need, and a value to begin with:
//
//     uniform float _Width;  // = 0.5
//     uniform sampler2D _Mask;
//     #ifdef SHINY            a keyword that materials switch on
//
// The engine fills in `picture` (what is shown), `pictureSize` (in pixels) and `time` (in seconds). For each pixel
// there are `place` on the picture, `spot` on the object that is drawn, in its own units, and `tint`. The picture, the
// tint and `light`, the result, have their colours multiplied by alpha.
class Shader final : public Object {
public:
    enum class Kind : std::uint8_t { Float, Int, Vec2, Vec3, Vec4, Matrix, Texture };
    struct Property {
        std::string name;
        Kind kind;
        ShaderValues::Value initial;
    };
    Shader(std::string name, std::string vertex, std::string fragment);

    const std::string name, vertex, fragment;
    const Property* Find(std::string_view property) const;
    const std::vector<Property>& Properties() const { return properties_; }
    bool Knows(std::string_view keyword) const;

private:
    static Shader* Load(const std::string& path);
    static void Drop(Shader& shader) { delete &shader; }
    static const bool isAsset;
    std::vector<Property> properties_;
    std::set<std::string, std::less<>> keywords_;
};

}  // namespace engine
