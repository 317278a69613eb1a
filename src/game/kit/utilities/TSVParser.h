#pragma once
#include "engine/base/types/Type.h"

namespace game {

// Reads a sheet whose cells are separated by tabs and whose first line names the columns: a record for each further
// line, filled by member name. A line with too few or too many cells is left out.
class TSVParser {
public:
    // Nothing when there is no sheet, or a cell makes no sense.
    template <class T>
    static std::optional<std::vector<T>> ParseTSVData(std::string_view tsvData) {
        std::vector<T> records;
        if (!Read(tsvData, engine::TypeFor<std::vector<T>>::Get(), &records)) return {};
        return records;
    }

private:
    static bool Read(std::string_view tsvData, const engine::Type& list, void* records);
};

}  // namespace game
