#include "game/safemode/vellotap/data/SongListManager.h"

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"

namespace game::vellotap {
namespace {

engine::PerRun<std::optional<SongListManager::Songs>> songList;
engine::PerRun<SongRef> current;

constexpr std::size_t kCells = 11;

SongRef ReadRow(std::vector<std::string> cells) {
    cells.resize(kCells);
    const auto levelUnlock = engine::ParseNumber<int>(engine::Trim(cells[5]));
    const auto speed = engine::ParseNumber<float>(engine::Trim(cells[6]));
    if (!levelUnlock || !speed || *speed <= 0) return nullptr;
    return std::make_shared<SongData>(SongData{.Id = cells[0],
                                               .Title = cells[1],
                                               .Artist = cells[2],
                                               .Mp3Url = cells[4],
                                               .MidiUrl = cells[3],
                                               .LevelUnlock = *levelUnlock,
                                               .UrlSongCover = cells[7],
                                               .Speed = *speed,
                                               .Difficulty = cells[8],
                                               .UrlPreview = cells[9],
                                               .ThemeID = cells[10]});
}

}  // namespace

const std::optional<SongListManager::Songs>& SongListManager::SongList() { return *songList; }
SongRef& SongListManager::songDataCurrent() { return *current; }
void SongListManager::SetTSV(std::string_view text) { *songList = ParseTSV(text); }

SongListManager::Songs SongListManager::ParseTSV(std::string_view text) {
    Songs songs;
    const std::vector<std::string> rows = engine::Split(text, "\n");
    for (std::size_t i = 1; i < rows.size(); ++i) {
        const std::string row = engine::Trim(rows[i]);
        std::vector<std::string> cells = engine::Split(row, "\t");
        if (row.empty() || cells.size() <= 3) continue;
        if (SongRef song = ReadRow(std::move(cells))) songs.push_back(std::move(song));
        else engine::LogWarning("row " + std::to_string(i + 1) + " of the song sheet makes no sense: " + row);
    }
    return songs;
}

}  // namespace game::vellotap
