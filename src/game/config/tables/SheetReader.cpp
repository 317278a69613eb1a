/*
 * Walks the text of a sheet line by line and fills one record for each line that has content, with
 * SheetColumns doing the conversion. The caller supplies the records through a callback, and an
 * error leaves with its line number added. The text can come from the game's own resources through
 * BuiltInSheet.
 */
#include "game/config/tables/SheetReader.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/files/Resources.h"
#include "game/config/tables/SheetColumns.h"

namespace game {
namespace {

bool SaysNothing(std::string_view line) {
    const std::size_t first = line.find_first_not_of(" \t");
    return first == line.npos || line.substr(first).starts_with("//");
}

}  // namespace

void ReadSheet(std::string_view content, const engine::Type& record, engine::FunctionRef<void*()> next) {
    const SheetColumns columns(record);
    for (int number = 1; !content.empty(); ++number) {
        const std::size_t end = std::min(content.find('\n'), content.size());
        std::string_view line = content.substr(0, end);
        // The last line may lack a line break; the clamp then removes just what is left and ends
        // the loop.
        content.remove_prefix(std::min(end + 1, content.size()));
        line = line.substr(0, line.find_last_not_of('\r') + 1);
        // Skipped lines are counted too, so the number in an error is the one an editor shows.
        if (number == 1 || SaysNothing(line)) continue;
        try {
            // A record is asked for before its cells are checked, so the caller already has it,
            // perhaps half filled, when Fill throws.
            columns.Fill(next(), SplitCells(line));
        } catch (const std::exception& e) { throw std::runtime_error(fmt::format("line {}: {}", number, e.what())); }
    }
}

std::string BuiltInSheet(const std::string& assetPath) {
    if (assetPath.empty()) throw std::invalid_argument("Asset path is null or empty");
    std::optional<std::string> sheet = engine::TheResources().Read(assetPath);
    if (!sheet) throw std::invalid_argument("Asset data is invalid");
    return *std::move(sheet);
}

void LogSheetFault(const std::string& table, const std::string& fault) { engine::LogError(table + ": " + fault); }

}  // namespace game
