/*
 * Reads shader sources and finds out from their text what a material can set. Load needs a
 * fragment source and takes the vertex source of shape when there is none beside it. The
 * constructor then searches both texts for uniforms and for the words in preprocessor conditions.
 * After that nothing changes, so pointers from Find stay good as long as the shader lives.
 */
#include "engine/draw/material/Shader.h"

#include <fstream>
#include <regex>
#include <sstream>

#include "engine/draw/Texture.h"
#include "engine/scene/Assets.h"

namespace engine {
namespace {

std::optional<Shader::Kind> KindOf(const std::string& type) {
    using Is = Shader::Kind;
    // A type that is not listed gives no kind, and the constructor passes over its uniform.
    static const std::map<std::string, Is> kinds{{"float", Is::Float}, {"int", Is::Int},          {"bool", Is::Int},
                                                 {"vec2", Is::Vec2},   {"vec3", Is::Vec3},        {"vec4", Is::Vec4},
                                                 {"mat4", Is::Matrix}, {"sampler2D", Is::Texture}};
    const auto found = kinds.find(type);
    return found == kinds.end() ? std::nullopt : std::optional(found->second);
}
bool IsFilledIn(const std::string& name) {  // by the engine, for every shader
    static const std::set<std::string> names{"toClip", "toObject", "time", "picture", "pictureSize", "pictureArea"};
    return names.contains(name);
}

std::string ReadSource(const std::string& path, const char* extension) {
    std::ostringstream text;
    if (const std::string file = TheAssets().File(path, extension); !file.empty()) text << std::ifstream(file).rdbuf();
    return std::move(text).str();
}

}  // namespace

Shader::Shader(std::string n, std::string v, std::string f)
    : name(std::move(n)), vertex(std::move(v)), fragment(std::move(f)) {
    // The text is searched without preprocessing, so a uniform inside an #ifdef counts as well.
    // The value must stand on the line of the semicolon, as only blanks and tabs may come before
    // its comment.
    static const std::regex uniform(
        R"(uniform\s+(?:(?:high|medium|low)p\s+)?(\w+)\s+(\w+)\s*;(?:[ \t]*//[ \t]*=([^\n]*))?)");
    static const std::regex keyword(R"(#\s*(?:ifn?def|(?:el)?if)\b([^\n]*))"), word(R"([A-Za-z_]\w*)");
    for (const std::string* source : {&vertex, &fragment}) {
        for (std::sregex_iterator at(source->begin(), source->end(), uniform), end; at != end; ++at) {
            const auto kind = KindOf((*at)[1]);
            // The vertex source is read first, so a uniform that is declared in both keeps the
            // initial value written there.
            if (!kind || IsFilledIn((*at)[2]) || Find((*at)[2].str())) continue;
            Property property{(*at)[2], *kind, {}};
            std::istringstream numbers((*at)[3]);
            // Numbers are parted by blanks, and reading ends at the first thing that is none: "1
            // 0.5" gives 1, 0.5, 0, 0.
            for (int i = 0; i < 4 && numbers >> property.initial.numbers[0][i];) ++i;
            if (kind == Kind::Matrix) property.initial.numbers = Mat4(1);
            properties_.push_back(std::move(property));
        }
        for (std::sregex_iterator at(source->begin(), source->end(), keyword), end; at != end; ++at) {
            const std::string condition = (*at)[1];
            for (std::sregex_iterator w(condition.begin(), condition.end(), word); w != end; ++w) {
                // From "#if defined(SHINY) && !FLAT" come SHINY and FLAT.
                if (w->str() != "defined") keywords_.insert(w->str());
            }
        }
    }
}

const Shader::Property* Shader::Find(std::string_view property) const {
    const auto found =
        std::find_if(properties_.begin(), properties_.end(), [&](const Property& p) { return p.name == property; });
    return found == properties_.end() ? nullptr : &*found;
}
bool Shader::Knows(std::string_view keyword) const { return keywords_.contains(keyword); }

Shader* Shader::Load(const std::string& path) {
    std::string fragment = ReadSource(path, ".frag"), vertex = ReadSource(path, ".vert");
    if (fragment.empty()) return nullptr;
    if (vertex.empty()) vertex = ReadSource("shaders/shape", ".vert");
    return new Shader(path, std::move(vertex), std::move(fragment));
}
// As the initialiser of a static member this may name Load and Drop, which are private.
const bool Shader::isAsset = LoadsAssets<Shader, &Shader::Load, &Shader::Drop>();

}  // namespace engine
