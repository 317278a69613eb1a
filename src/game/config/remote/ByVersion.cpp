#include "game/config/remote/ByVersion.h"

#include <charconv>

namespace game {
namespace {

// A single value holds for every version.
template <class Entry, class T>
T ValueFor(std::vector<Entry> configs, std::string version, T none) {
    std::erase(version, '.');
    int number = 0;
    const auto [end, error] = std::from_chars(version.data(), version.data() + version.size(), number);
    if (configs.empty() || error != std::errc() || end != version.data() + version.size()) return none;

    std::ranges::stable_sort(configs, {}, &Entry::version);
    T value = configs.front().value;
    for (const Entry& one : configs) {
        if (one.version <= number) value = one.value;
    }
    return value;
}

}  // namespace

bool BoolConfigByVersion::GetValueGreaterEqualTo(std::string_view version) const {
    if (!value_) value_ = ValueFor(configs, std::string(version), false);
    return *value_;
}
int IntConfigByVersion::GetValueGreaterEqualTo(std::string_view version) const {
    if (!value_) value_ = ValueFor(configs, std::string(version), -1);
    return *value_;
}

}  // namespace game
