#pragma once
#include <span>
#include <variant>

#include "engine/base/types/Type.h"

namespace game::vellotap {

// Named values as the game has always saved them: a hash table in the binary format MS-NRBF.
class BinaryTable {
public:
    using List = std::vector<std::string>;
    using Map = std::map<std::string, std::string>;
    using Value = std::variant<std::monostate, bool, std::int64_t, double, std::string, List, Map>;

    std::vector<std::pair<std::string, Value>> entries;

    static BinaryTable Of(const engine::Type& type, const void* record);  // an entry for each of its fields
    // Fields that have an entry take its value, converted where that makes sense; the others stay.
    void FillIn(const engine::Type& type, void* record) const;

    std::string Write() const;
    struct Reading;
    // A damaged file yields what came before the damage.
    static Reading Read(std::string_view file);
};

struct BinaryTable::Reading {
    BinaryTable table;
    std::string damage;  // empty: there is none
};

}  // namespace game::vellotap
