#pragma once
#include <span>

#include "game/charts/generated/ChartwrightNotes.h"

namespace game::chartwright {

namespace file {
struct General;
}

struct MetaFormatException : std::runtime_error {
    using std::runtime_error::runtime_error;
};
struct NoteGeneratorException : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Reads the file in which the analysis of a song is kept: a line of clear text between "%" and a line feed, an
// enciphered and compressed table, and a footer that nobody reads. What cannot be read as a list is absent.
class ChartwrightGenerator {
public:
    ChartwrightGenerator(std::span<const std::uint8_t> rawBytes, bool isMetaContainer, std::string_view key);

    std::string ClearHeader;

    std::optional<SongMeta> GetSongMeta() const;
    std::vector<NovelSegmentData> NovelSegments() const;
    Notes VocalOnset() const;
    Notes MelodyOnset() const;
    Notes InstrumentsOnset() const;
    Notes BeatOnset() const;
    std::optional<Notes> DrumOnset() const;

private:
    std::vector<std::uint8_t> table_;
    const file::General* general_;
};

// The place of the first note at or after a time that lies between the notes; -1 for other times.
int BinarySearchIndexAfterNoteTime(const Notes& notes, float time);
int GetNumerOfOnsetNotesInThisSegment(const Notes& notes, float time, float duration);

// The numbers between "[" and "]"; throws for what is no number.
std::vector<float> SimpleArrayJSONParse(std::string_view text);

}  // namespace game::chartwright
