#pragma once
#include <span>

#include "engine/scene/Entity.h"
#include "game/safemode/vellotap/kit/DataExtensions.h"

namespace game::vellotap {

// Objects and vectors as JSON. Unused in the game.
struct DataUtils {
    static std::vector<const engine::Member*> GetFields(const engine::Type& type,
                                                        const std::vector<std::string>& ignore = {});
    static std::string BytesToString(std::span<const std::uint8_t> bytes) { return {bytes.begin(), bytes.end()}; }

    static engine::Json Vector3ToJSON(float x, float y, float z);
    static engine::Json Vector2ToJSON(float x, float y);
    static engine::Vec3 JSONToVector3(const engine::Json& node);
    static engine::Vec2 JSONToVector2(const engine::Json& node);

    // {"pos": [...], "rot": [...], "scale": [...]}, of which any may be missing
    static engine::Json TransformToJSON(const engine::Entity& transform);
    static void JSONToTransform(const engine::Json& node, engine::Entity& transform);
    // The same three in a row; SMove takes a fixed step to get there.
    static engine::Json ToJSON(const engine::Entity& transform);
    static void SMove(engine::Entity& transform, const engine::Json& node);
};

struct BasicUtils {
    static std::string CreateMD5(std::string_view input);         // of the text as ASCII, in capital letters
    static engine::Color StringToColor(const std::string& text);  // reads "255,0,0,255"; white for anything else
};

using BasicAPI = BasicUtils;

struct LocalFile {
    static constexpr const char* LocalConfig = "LocalConfig";
};

}  // namespace game::vellotap
