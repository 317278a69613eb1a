#pragma once
#include "engine/base/types/Type.h"

namespace game {

// A value that depends on the version of the game: the one given for the highest version that this one has reached.
// Versions are written without their dots, 1.0.3 as 103.
struct BoolConfigByVersion {
    struct Entry {
        int version = 0;
        bool value = false;
        DESCRIBED(Entry, version, value)
    };
    std::vector<Entry> configs;
    bool GetValueGreaterEqualTo(std::string_view version) const;
    void SetValue(bool value) { value_ = value; }  // from then on it is the value for every version
    DESCRIBED(BoolConfigByVersion, configs)

private:
    mutable std::optional<bool> value_;
};

struct IntConfigByVersion {
    struct Entry {
        int version = 0;
        int value = 0;
        DESCRIBED(Entry, version, value)
    };
    std::vector<Entry> configs;
    int GetValueGreaterEqualTo(std::string_view version) const;
    void SetValue(int value) { value_ = value; }
    DESCRIBED(IntConfigByVersion, configs)

private:
    mutable std::optional<int> value_;
};

}  // namespace game
