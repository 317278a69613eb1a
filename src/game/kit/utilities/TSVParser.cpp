/*
 * Turns tab-separated text into records in steps: the text is cut into lines, the first becomes
 * the columns, the fitting rows are gathered, and only then is the list sized and filled. A row of
 * the wrong width costs only itself, while too few lines or a failure in filling fails the whole
 * read. Rows are views, so the text must outlive the read.
 */
#include "game/kit/utilities/TSVParser.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "engine/base/Log.h"
#include "engine/base/text/Text.h"
#include "game/config/tables/SheetColumns.h"

namespace game {
namespace {

// Why a row cannot be used; empty when it can.
std::string Fault(const SheetCells& row, std::size_t columns, std::size_t number) {
    if (row.size() == columns) return {};
    return fmt::format("[TSVParser] Row {} has {} columns but header has {} columns\nRow {} data: {}", number,
                       row.size(), columns, number, fmt::join(row, ", "));
}

std::vector<std::string_view> Lines(std::string_view text) {
    std::vector<std::string_view> lines;
    while (!text.empty()) {
        const std::size_t end = std::min(text.find('\n'), text.size());
        // Blank lines are dropped and carriage returns cut from the end: "a\r\n\nb" gives "a" and
        // "b".
        if (end > 0) lines.push_back(text.substr(0, text.find_last_not_of('\r', end - 1) + 1));
        // The last line may have no line break; the minimum keeps the cut within the text.
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return lines;
}

}  // namespace

bool TSVParser::Read(std::string_view tsvData, const engine::Type& list, void* records) {
    if (tsvData.empty()) {
        engine::LogError("TSV data is null or empty");
        return false;
    }
    const std::vector<std::string_view> lines = Lines(tsvData);
    if (lines.size() < 2) {
        engine::LogError("[TSVParser] TSV data must have at least header and one data row");
        return false;
    }
    const SheetColumns columns(list.element(), SplitCells(lines[0]));
    std::vector<SheetCells> rows;
    // Rows are counted without the blank lines already dropped, so a number in the log can be
    // lower than the line in the sheet.
    for (std::size_t i = 1; i < lines.size(); ++i) {
        SheetCells row = SplitCells(lines[i]);
        if (const std::string fault = Fault(row, columns.count(), i); !fault.empty()) {
            engine::LogError(fault);
        } else if (std::ranges::all_of(row, &std::string_view::empty)) {
            engine::LogWarning(fmt::format("[TSVParser] Row {} is empty", i));
        } else {
            rows.push_back(std::move(row));
        }
    }
    try {
        // Sized once, when the unfit rows are gone, so that `record` can step from one record to
        // the next by the element's size.
        char* record = static_cast<char*>(list.list->resize(records, rows.size()));
        for (const SheetCells& row : rows) {
            columns.Fill(record, row);
            record += list.element().size;
        }
    } catch (const std::runtime_error& e) {
        // The list may be half filled here; ParseTSVData then drops it and gives nothing.
        engine::LogError(std::string("[TSVParser] Error processing TSV data: ") + e.what());
        return false;
    }
    return true;
}

}  // namespace game
