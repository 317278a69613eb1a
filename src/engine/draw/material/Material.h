#pragma once
#include "engine/draw/DrawList.h"
#include "engine/draw/material/ShaderValues.h"
#include "engine/scene/Asset.h"

namespace engine {

class Shader;

// How new light meets what is already there: each is multiplied by a factor. The numbers are known to stored data.
enum class BlendFactor : std::uint8_t {
    Zero = 0,
    One = 1,
    DstColor = 2,
    SrcColor = 3,
    OneMinusDstColor = 4,
    SrcAlpha = 5,
    OneMinusSrcColor = 6,
    DstAlpha = 7,
    OneMinusDstAlpha = 8,
    OneMinusSrcAlpha = 10
};
DESCRIBED_ENUM(BlendFactor, Zero, One, DstColor, SrcColor, OneMinusDstColor, SrcAlpha, OneMinusSrcColor, DstAlpha,
               OneMinusDstAlpha, OneMinusSrcAlpha)

// A shader with its values. Who shares one sees every change; renderers can have a copy of their own.
//
//     { "Material": { "shader": "Custom/Gloss", "colors": { "_Tint": "#3DE8FF" }, "keywords": ["SHINY"] } }
//
// A value that its shader does not know is an error in the log, once.
class Material final : public Asset {
public:
    static Material& Make(std::string shader);  // "Custom/Gloss"; they live until destroyed by hand
    Material& Copy() const;
    void Destroy();
    ~Material() override;

    const std::string& ShaderName() const { return shader_; }
    void SetShader(std::string name);  // values whose names it knows stay
    const Shader* GetShader() const;   // null when there is none: then it draws like no material

    bool Has(std::string_view property) const;
    template <class T>
    void Set(std::string_view property, const T& value) {
        if (Check(property)) values_.Set(property, value);
    }
    float Number(std::string_view property) const { return ValueOf(property).numbers[0][0]; }
    Vec4 Vector(std::string_view property) const { return ValueOf(property).numbers[0]; }
    Color GetColor(std::string_view property) const;
    Mat4 Matrix(std::string_view property) const { return ValueOf(property).numbers; }
    Texture* GetTexture(std::string_view property) const { return ValueOf(property).texture.Get(); }

    void Enable(std::string_view keyword, bool on = true);
    bool IsEnabled(std::string_view keyword) const { return keywords_.contains(keyword); }
    const std::set<std::string, std::less<>>& Keywords() const { return keywords_; }
    const ShaderValues& Values() const { return values_; }

    Ref<Texture> picture;  // of what has none of its own: meshes and lines
    Vec2 pictureScale{1, 1}, pictureOffset{0, 0};
    BlendFactor source = BlendFactor::One, destination = BlendFactor::OneMinusSrcAlpha;
    void SetBlend(Blend blend);

protected:
    void OnEnabled() override;

private:
    bool Check(std::string_view property) const;
    const ShaderValues::Value& ValueOf(std::string_view property) const;
    std::string shader_ = "shape";
    mutable Ref<Shader> found_;
    mutable bool sought_ = false;
    ShaderValues values_;
    std::set<std::string, std::less<>> keywords_;

    // as written in data
    std::string shader;
    std::map<std::string, float> numbers;
    std::map<std::string, Color> colors;
    std::map<std::string, Vec4> vectors;
    std::map<std::string, Ref<Texture>> textures;
    std::vector<std::string> keywords;
    DESCRIBED(Material, shader, numbers, colors, vectors, textures, keywords, picture, pictureScale, pictureOffset,
              source, destination)
};

}  // namespace engine
