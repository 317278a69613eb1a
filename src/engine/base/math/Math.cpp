#include "engine/base/math/Math.h"

#include <cfenv>
#include <charconv>

namespace engine {

namespace {
// A sound library, once loaded, makes the process treat the smallest floats as zero. Comparisons close to zero would
// then depend on what is linked.
[[maybe_unused]] const bool floatsAreExact = std::fesetenv(FE_DFL_ENV) == 0;
}  // namespace

Color Color::FromHex(std::string_view hex) {
    if (hex.starts_with('#')) hex.remove_prefix(1);
    std::uint32_t bits = 0;
    const auto [end, error] = std::from_chars(hex.data(), hex.data() + hex.size(), bits, 16);
    if (error != std::errc() || end != hex.data() + hex.size() || (hex.size() != 6 && hex.size() != 8)) {
        throw std::invalid_argument("not a colour: " + std::string(hex));
    }
    if (hex.size() == 6) bits = bits << 8 | 0xFF;
    const auto part = [bits](int shift) { return static_cast<float>(bits >> shift & 0xFF) / 255.0f; };
    return {part(24), part(16), part(8), part(0)};
}
static Color::ByName& Names() {
    static Color::ByName find = nullptr;
    return find;
}
bool Color::KnowNames(ByName find) { return Names() = find; }
std::optional<Color> Color::Named(std::string_view name) {
    return Names() && !name.starts_with('#') ? Names()(name) : std::optional<Color>();
}
Color Color::FromText(std::string_view text) {
    const auto named = Named(text);
    return named ? *named : FromHex(text);
}
std::string Color::ToHex() const {
    const auto byte = [](float v) { return static_cast<unsigned>(std::lround(std::clamp(v, 0.0f, 1.0f) * 255)); };
    char text[10];
    const bool opaque = byte(a) == 255;
    std::snprintf(text, sizeof text, opaque ? "#%02X%02X%02X" : "#%02X%02X%02X%02X", byte(r), byte(g), byte(b),
                  byte(a));
    return text;
}

Quat FromEuler(Vec3 degrees) {
    const Vec3 half = glm::radians(degrees) * 0.5f;
    const Quat x(std::cos(half.x), std::sin(half.x), 0, 0), y(std::cos(half.y), 0, std::sin(half.y), 0),
        z(std::cos(half.z), 0, 0, std::sin(half.z));
    return y * x * z;
}
Vec3 ToEuler(Quat q) {
    const float sinX = std::clamp(2 * (q.w * q.x - q.y * q.z), -1.0f, 1.0f);
    Vec3 angles;
    angles.x = std::asin(sinX);
    if (std::abs(sinX) < 0.99999f) {
        angles.y = std::atan2(2 * (q.x * q.z + q.w * q.y), 1 - 2 * (q.x * q.x + q.y * q.y));
        angles.z = std::atan2(2 * (q.x * q.y + q.w * q.z), 1 - 2 * (q.x * q.x + q.z * q.z));
    } else {  // looking straight up or down, y and z turn the same way
        angles.y = std::atan2(-2 * (q.x * q.z - q.w * q.y), 1 - 2 * (q.y * q.y + q.z * q.z));
        angles.z = 0;
    }
    angles = glm::degrees(angles);
    for (int i = 0; i < 3; ++i) {
        if (angles[i] < 0) angles[i] += 360;
    }
    return angles;
}

template <class V>
static Type DescribeVector(std::string_view name, std::initializer_list<Member> members) {
    return Describe({name, sizeof(V), {members.begin(), members.size()}, nullptr, &typeid(V), 0, 0, nullptr});
}
const Type& TypeFor<Vec2>::Get() {
    static const Type type = DescribeVector<Vec2>("Vec2", {{"x", &Vec2::x}, {"y", &Vec2::y}});
    return type;
}
const Type& TypeFor<Vec3>::Get() {
    static const Type type = DescribeVector<Vec3>("Vec3", {{"x", &Vec3::x}, {"y", &Vec3::y}, {"z", &Vec3::z}});
    return type;
}
const Type& TypeFor<Vec4>::Get() {
    static const Type type =
        DescribeVector<Vec4>("Vec4", {{"x", &Vec4::x}, {"y", &Vec4::y}, {"z", &Vec4::z}, {"w", &Vec4::w}});
    return type;
}

}  // namespace engine
