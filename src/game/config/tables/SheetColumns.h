#pragma once
#include "engine/base/types/Type.h"

namespace game {

using SheetCells = std::vector<std::string_view>;

// Which cell of a sheet's line fills which member of a record. What an empty cell means is said by Mark::EmptyCell;
// with an empty text there, the member stays as it is.
class SheetColumns {
public:
    explicit SheetColumns(const engine::Type& record);  // one for each member, in their order
    // By the names in the sheet's heading; unknown columns are skipped.
    SheetColumns(const engine::Type& record, const SheetCells& names);
    std::size_t count() const { return members_.size(); }
    // Throws std::runtime_error when there are too few or too many cells, or one makes no sense.
    void Fill(void* record, const SheetCells& cells) const;

private:
    const engine::Type& record_;
    std::vector<const engine::Member*> members_;  // null: nobody wants that cell
};

SheetCells SplitCells(std::string_view line);

}  // namespace game
