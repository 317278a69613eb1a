#include "game/safemode/vellotap/data/DataUtils.h"

#include <nlohmann/json.hpp>

#include "engine/base/text/Text.h"
#include "engine/motion/TweenValue.h"
#include "engine/time/Clock.h"
#include "game/assets/files/Encryption.h"
#include "game/safemode/vellotap/kit/StringExtensions.h"

namespace game::vellotap {

using engine::Json;

std::vector<const engine::Member*> DataUtils::GetFields(const engine::Type& type,
                                                        const std::vector<std::string>& ignore) {
    std::vector<const engine::Member*> fields;
    for (const engine::Member& field : type.fields) {
        if (std::ranges::find(ignore, field.name) == ignore.end()) fields.push_back(&field);
    }
    return fields;
}

Json DataUtils::Vector3ToJSON(float x, float y, float z) { return Vector3Extensions::ToJSON({x, y, z}); }
engine::Vec3 DataUtils::JSONToVector3(const Json& node) { return Vector3Extensions::ToVector3(node); }
Json DataUtils::Vector2ToJSON(float x, float y) { return Json::array({x, y}); }
engine::Vec2 DataUtils::JSONToVector2(const Json& node) {
    return node.is_array() && node.size() == 2 ? engine::Vec2(node[0], node[1]) : engine::Vec2(0);
}

Json DataUtils::TransformToJSON(const engine::Entity& transform) {
    return {{"pos", Vector3Extensions::ToJSON(transform.Position())},
            {"rot", Vector3Extensions::ToJSON(engine::ToEuler(transform.Rotation()))},
            {"scale", Vector3Extensions::ToJSON(transform.LocalScale())}};
}
void DataUtils::JSONToTransform(const Json& node, engine::Entity& transform) {
    if (node.contains("pos")) transform.SetPosition(JSONToVector3(node["pos"]));
    if (node.contains("rot")) transform.SetRotation(engine::FromEuler(JSONToVector3(node["rot"])));
    if (node.contains("scale")) transform.SetLocalScale(JSONToVector3(node["scale"]));
}

Json DataUtils::ToJSON(const engine::Entity& transform) {
    const Json named = TransformToJSON(transform);
    return Json::array({named["pos"], named["rot"], named["scale"]});
}
void DataUtils::SMove(engine::Entity& transform, const Json& node) {
    if (!node.is_array() || node.size() != 3) return;
    engine::MoveTo(transform, JSONToVector3(node[0]), engine::TheClock().fixedStep);
    transform.SetRotation(engine::FromEuler(JSONToVector3(node[1])));
    transform.SetLocalScale(JSONToVector3(node[2]));
}

std::string BasicUtils::CreateMD5(std::string_view input) {
    std::string plain;
    for (const char16_t unit : engine::ToUtf16(input)) plain += unit < 128 ? static_cast<char>(unit) : '?';
    return Encryption::GetMD5Hash(plain);
}
engine::Color BasicUtils::StringToColor(const std::string& text) {
    const std::vector<std::string> parts = engine::Split(text, ",");
    if (parts.size() != 4) return {};
    const auto part = [&](std::size_t i) { return StringExtensions::ToFloat(parts[i]) / 255; };
    return {part(0), part(1), part(2), part(3)};
}

}  // namespace game::vellotap
