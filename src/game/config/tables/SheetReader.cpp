#include "game/config/tables/SheetReader.h"

#include <fmt/format.h>

#include <nlohmann/json.hpp>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"

namespace game {
namespace {

using engine::Mark;

bool SaysNothing(std::string_view line) {
    const std::size_t first = line.find_first_not_of(" \t");
    return first == line.npos || line.substr(first).starts_with("//");
}

void SetCell(const engine::Member& field, void* record, const std::string& cell) {
    const std::string& text = cell.empty() && field.emptyCell ? field.emptyCell : cell;
    if (text.empty() && field.type().kind != engine::TypeKind::Text) return;  // keeps what a new record has
    field.Change(record, [&](void* value) {
        const engine::Problems problems = FromJson(field.type(), value, engine::Json(text));
        if (!problems.empty()) throw std::runtime_error(problems.front().what);
    });
}

void SetRow(const engine::Type& type, void* record, const std::vector<std::string>& cells) {
    std::size_t column = 0;
    for (const engine::Member& field : type.fields) {
        if (field.Has(Mark::Is::LeftOut)) continue;
        if (column == cells.size()) {
            if (field.Has(Mark::Is::OptionalColumn)) return;
            throw std::runtime_error(fmt::format("it ends before {}", field.name));
        }
        try {
            SetCell(field, record, cells[column++]);
        } catch (const std::exception& e) { throw std::runtime_error(fmt::format("{}: {}", field.name, e.what())); }
    }
}

}  // namespace

void ReadSheet(std::string_view content, const engine::Type& record, engine::FunctionRef<void*()> next) {
    int number = 0;
    for (std::string& line : engine::Split(content, "\n")) {
        if (++number == 1) continue;
        line.erase(line.find_last_not_of('\r') + 1);
        if (SaysNothing(line)) continue;
        try {
            SetRow(record, next(), engine::Split(line, "\t"));
        } catch (const std::exception& e) { throw std::runtime_error(fmt::format("line {}: {}", number, e.what())); }
    }
}

void LogSheetFault(const std::string& table, const std::string& fault) { engine::LogError(table + ": " + fault); }

}  // namespace game
