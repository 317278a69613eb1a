/*
 * Turns one line of tab-separated text into a record, matching each cell to a described member and
 * converting it by that member's type. A SheetColumns is built once for a sheet and its list of
 * members fixes which cell goes where; SplitCells cuts a line, and Fill walks cells and members
 * side by side. The cells are views, so the line's text must outlive them. A cell that does not
 * convert throws, and the members before it are already written by then.
 */
#include "game/config/tables/SheetColumns.h"

#include <fmt/format.h>

#include "engine/base/json/Json.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"

namespace game {
namespace {

// Must not return: the whole-number case of ReadCell relies on this to keep from running on into
// the Float case.
[[noreturn]] void Fail(const engine::Member& member, std::string_view cell) {
    throw std::runtime_error(fmt::format("{}: \"{}\" makes no sense", member.key, cell));
}

// Drops one leading plus before parsing, so "+5" is read as "5".
template <class T>
std::optional<T> ToNumber(std::string_view cell) {
    return engine::ParseNumber<T>(cell.substr(cell.starts_with('+') ? 1 : 0));
}

std::string_view WithoutSpaces(std::string_view cell) {
    // For a cell of blanks only, the start is clamped to the cell's size, and the count, which
    // wraps round to a huge number, is cut by substr, so the result is empty.
    const std::size_t from = std::min(cell.find_first_not_of(" \r"), cell.size());
    return cell.substr(from, cell.find_last_not_of(" \r") + 1 - from);
}

// A Bool takes true, false, 1 or 0 and nothing else, so "2" gives no value. An Enum is tried by
// name first and then as a number.
std::optional<std::int64_t> WholeNumber(const engine::Type& type, std::string_view cell) {
    if (type.kind == engine::TypeKind::Bool) {
        if (engine::SameInAnyCase(cell, "true") || cell == "1") return 1;
        if (engine::SameInAnyCase(cell, "false") || cell == "0") return 0;
        return {};
    }
    const auto named = type.kind == engine::TypeKind::Enum ? type.NumberByAnyCase(cell) : std::nullopt;
    return named ? named : ToNumber<std::int64_t>(cell);
}

void ReadCell(const engine::Member& member, void* to, std::string_view cell) {
    const engine::Type& type = member.type();
    switch (type.kind) {
        // Text is taken as it stands, with its outer spaces; the number cases trim first.
        case engine::TypeKind::Text: *static_cast<std::string*>(to) = cell; return;
        case engine::TypeKind::Int:
        case engine::TypeKind::Bool:
        case engine::TypeKind::Enum:
            if (const auto number = WholeNumber(type, WithoutSpaces(cell))) {
                // The number is written before it is checked, so a refused one has already changed
                // the field.
                type.WriteInt(to, *number);
                if (type.ReadInt(to) == *number) return;  // a number that is too large for its field comes back changed
            }
            Fail(member, cell);
        case engine::TypeKind::Float: {
            const auto number = ToNumber<double>(WithoutSpaces(cell));
            if (!number) Fail(member, cell);
            // The field's size tells float from double; the number is parsed as a double either
            // way.
            if (type.size == sizeof(float)) *static_cast<float*>(to) = static_cast<float>(*number);
            else *static_cast<double*>(to) = *number;
            return;
        }
        default:
            // Every other kind of member holds JSON in its cell, and a single problem in it
            // refuses the cell.
            if (!engine::ReadJson(type, to, cell, engine::kReplacingJson).empty()) Fail(member, cell);
    }
}

}  // namespace

// Keeps pointers into the record's fields, so the description must outlive this object and its
// fields must not move.
SheetColumns::SheetColumns(const engine::Type& record) : record_(record) {
    for (const engine::Member& member : record.fields) {
        if (!member.Has(engine::Mark::Is::LeftOut)) members_.push_back(&member);
    }
}

SheetColumns::SheetColumns(const engine::Type& record, const SheetCells& names) : record_(record) {
    std::size_t hint = 0;
    for (const std::string_view name : names) {
        // A column without a name, or with an unknown one, still adds a null, which keeps later
        // cells in step with their members.
        const engine::Member* member = name.empty() ? nullptr : record.FieldByKey(name, hint);
        members_.push_back(member || name.empty() ? member : record.FieldByAnyCase(name));
    }
}

void SheetColumns::Fill(void* record, const SheetCells& cells) const {
    const auto isOptional = [](const engine::Member* m) { return m && m->Has(engine::Mark::Is::OptionalColumn); };
    // The size is compared first, which keeps the iterator below within the list. With 5 columns
    // and 3 cells, the last two members must both be optional; a null one does not count as
    // optional.
    if (cells.size() > count() ||
        !std::all_of(members_.begin() + static_cast<std::ptrdiff_t>(cells.size()), members_.end(), isOptional)) {
        throw std::runtime_error(fmt::format("{} has {} columns, not {}", record_.name, count(), cells.size()));
    }
    for (std::size_t i = 0; i < cells.size(); ++i) {
        const engine::Member* member = members_[i];
        if (!member) continue;
        std::string_view cell = cells[i];
        if (cell.empty() && member->emptyCell) {
            cell = member->emptyCell;
            if (cell.empty()) continue;
        }
        member->Change(record, [&](void* value) { ReadCell(*member, value, cell); });
    }
}

// There is always one cell more than there are tabs: "a", two tabs and "b" give "a", "" and "b",
// and an empty line gives one empty cell.
SheetCells SplitCells(std::string_view line) {
    SheetCells cells;
    for (std::size_t tab = line.find('\t'); tab != line.npos; tab = line.find('\t')) {
        cells.push_back(line.substr(0, tab));
        line.remove_prefix(tab + 1);
    }
    cells.push_back(line);
    return cells;
}

}  // namespace game
