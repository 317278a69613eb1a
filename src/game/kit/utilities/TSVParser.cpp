#include "game/kit/utilities/TSVParser.h"

#include <fmt/format.h>

#include <nlohmann/json.hpp>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"

namespace game {
namespace {

using Cells = std::vector<std::string>;

// Why a row cannot be used; empty when it can.
std::string Fault(const Cells& row, std::size_t columns, std::size_t number) {
    if (row.size() == columns) return {};
    return fmt::format("[TSVParser] Row {} has {} columns but header has {} columns\nRow {} data: {}", number,
                       row.size(), columns, number, fmt::join(row, ", "));
}

engine::Json RecordOf(const Cells& header, const Cells& row) {
    engine::Json record = engine::Json::object();
    for (std::size_t i = 0; i < header.size(); ++i) {
        if (!header[i].empty()) record[header[i]] = row[i];
    }
    return record;
}

}  // namespace

bool TSVParser::Read(std::string_view tsvData, const engine::Type& list, void* records) {
    if (tsvData.empty()) {
        engine::LogError("TSV data is null or empty");
        return false;
    }
    std::vector<std::string> lines = engine::Split(tsvData, "\n", engine::EmptyParts::Drop);
    for (std::string& line : lines) line.erase(line.find_last_not_of('\r') + 1);
    if (lines.size() < 2) {
        engine::LogError("[TSVParser] TSV data must have at least header and one data row");
        return false;
    }
    const Cells header = engine::Split(lines[0], "\t");
    engine::Json rows = engine::Json::array();
    for (std::size_t i = 1; i < lines.size(); ++i) {
        const Cells row = engine::Split(lines[i], "\t");
        if (const std::string fault = Fault(row, header.size(), i); !fault.empty()) {
            engine::LogError(fault);
        } else if (std::ranges::all_of(row, &std::string::empty)) {
            engine::LogWarning(fmt::format("[TSVParser] Row {} is empty", i));
        } else {
            rows.push_back(RecordOf(header, row));
        }
    }
    const engine::Problems problems = FromJson(list, records, rows);
    if (!problems.empty()) engine::LogError("[TSVParser] Error processing TSV data: " + ToText(problems));
    return problems.empty();
}

}  // namespace game
