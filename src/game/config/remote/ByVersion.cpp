#include "game/config/remote/ByVersion.h"

#include "engine/base/text/ParseNumber.h"

namespace game {
namespace {

// A single value holds for every version.
template <class Entry, class T>
T ValueFor(std::vector<Entry> configs, std::string version, T none) {
    std::erase(version, '.');
    const auto number = engine::ParseNumber<int>(version);
    if (configs.empty() || !number) return none;

    std::ranges::stable_sort(configs, {}, &Entry::version);
    T value = configs.front().value;
    for (const Entry& one : configs) {
        if (one.version <= *number) value = one.value;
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
