#include "game/content/client/SongReaderCSV.h"

#include "engine/base/text/Text.h"
#include "game/content/Utils.h"
#include "game/content/ZrmSDK.h"

namespace game::zrm {
namespace {

std::size_t FindZrmIdHeader(const std::vector<std::string>& header) {
    for (const char* name : {"zrm_id_v3", "zrm_v3_id", "zrm_id"}) {
        const auto cell = std::ranges::find(header, name, [](const std::string& one) { return engine::Trim(one); });
        if (cell != header.end()) return static_cast<std::size_t>(cell - header.begin());
    }
    throw std::runtime_error("Invalid CSV format or invalid zrmId header");
}

}  // namespace

SongReaderCSV::SongReaderCSV(const std::string& text, Delimiter delimiter)
    : ContentHash(Utils::GetHashSHA(text)), ContentSize(engine::TextLength(text)) {
    if (engine::Trim(text).empty()) throw std::runtime_error("Data is empty");
    const std::vector<std::string> lines = engine::Split(engine::Replace(text, "\r\n", "\n"), "\n");
    if (delimiter == Delimiter::AutoDetect) delimiter = Utils::GetDelimiter(lines);
    const char* separator = delimiter == Delimiter::Comma ? "," : "\t";
    Header = lines[0];
    const std::vector<std::string> header = engine::Split(Header, separator);
    const std::size_t idColumn = FindZrmIdHeader(header);

    for (const std::string& line : std::span(lines).subspan(1)) {
        if (engine::Trim(line).empty()) continue;
        const std::vector<std::string> cells = engine::Split(line, separator);
        if (idColumn >= cells.size()) throw std::runtime_error("a row ends before its id");
        const std::string& id = cells[idColumn];
        if (engine::Trim(id).empty()) continue;
        if (Has(id)) ZrmDebug::Warning("Duplicate zrmId: " + id);
        ZrmSongIds.push_back(id);
        std::vector<SongParam>& row = paramsById_[id] = {};
        for (std::size_t column = 0; column < std::min(cells.size(), header.size()); ++column) {
            if (column != idColumn) row.push_back({header[column], cells[column]});
        }
    }
}

bool SongReaderCSV::ReplaceSongParam(const std::string& songId, SongParams& parameters) const {
    const auto row = paramsById_.find(songId);
    if (row == paramsById_.end()) return false;
    bool hasReplaced = false;
    for (const SongParam& wanted : row->second) {
        const auto own =
            std::ranges::find_if(parameters, [&](const auto& one) { return one && one->key == wanted.key; });
        hasReplaced |= own != parameters.end();
        if (own != parameters.end()) (*own)->value = wanted.value;
        else parameters.push_back(std::make_shared<SongParam>(wanted));
    }
    return hasReplaced;
}

}  // namespace game::zrm
