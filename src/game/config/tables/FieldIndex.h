#pragma once
#include <variant>

#include "engine/base/types/Type.h"

namespace game {

// What is looked for in a field: a number, or a text.
using FieldKey = std::variant<std::int64_t, std::string>;

// Leads from the values of one field to the records that have them.
class FieldIndex {
public:
    using Entries = std::vector<std::shared_ptr<void>>;  // in the order of the table; never empty
    using All = std::map<std::string, FieldIndex, std::less<>>;

    FieldIndex(const engine::Type& record, const std::string& field);  // throws when there is no such field
    void Add(std::shared_ptr<void> record);

    // Null when nothing has that value. An index that is missing is logged, a value of another kind throws.
    static const Entries* Find(const All& indices, std::string_view field, const FieldKey& value);
    static void Remove(All& indices, std::string_view field, const FieldKey& value);
    [[noreturn]] static void ThrowMissing(const std::string& field);

private:
    void Check(const FieldKey& value) const;

    const engine::Member* field_;
    bool isText_;
    std::unordered_map<FieldKey, Entries> entries_;
};

}  // namespace game
