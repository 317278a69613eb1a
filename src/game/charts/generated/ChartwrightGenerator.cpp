#include "game/charts/generated/ChartwrightGenerator.h"

#include "engine/base/math/Numbers.h"
#include "engine/base/text/Text.h"
#include "game/assets/files/Decompression.h"
#include "game/charts/generated/Chartwright_generated.h"
#include "game/charts/generated/SongTexts.h"
#include "game/charts/generated/Token.h"

namespace game::chartwright {

namespace {

constexpr std::size_t kFooter = 83;

float Seconds(std::uint32_t milliseconds) { return static_cast<float>(milliseconds) / 1000; }

std::vector<std::uint8_t> Unzip(const std::vector<std::uint8_t>& zipped) {
    const auto bytes = Decompression::DecompressGzip({reinterpret_cast<const char*>(zipped.data()), zipped.size()});
    if (!bytes) throw NoteGeneratorException("the packed notes are damaged or too large");
    return {bytes->begin(), bytes->end()};
}

// The place where the enciphered text starts.
std::size_t ReadHeader(std::string_view text, std::string& header) {
    if (!text.starts_with('%')) throw MetaFormatException("Chartwright:Metadata: Wrong clear header Format!");
    const std::size_t end = text.find('\n');
    if (end == text.npos) throw MetaFormatException("Chartwright:Metadata: the clear header does not end");
    header = text.substr(1, end - 1);
    if (engine::Trim(header).empty()) throw MetaFormatException("Chartwright:Metadata: Empty clear header!");
    if (end + 1 == text.size())
        throw MetaFormatException("Chartwright:Metadata: wrong clear header first and end char?");
    return end + 1;
}

std::string Text(const flatbuffers::String* text) { return text ? text->str() : std::string(); }

template <class T>
NoteData ReadOnset(const T& onset, NoteChannel channel) {
    return {.Time = Seconds(onset.time()),
            .Duration = Seconds(onset.duration()),
            .Power = static_cast<float>(onset.power()),
            .Confidence = onset.confidence(),
            .Channel = channel};
}

template <class T, class F>
auto ReadAll(const flatbuffers::Vector<flatbuffers::Offset<T>>* list, F read) {
    std::vector<decltype(read(*list->Get(0)))> all;
    if (list)
        for (const T* entry : *list) all.push_back(read(*entry));
    return all;
}

Notes ReadNotes(const flatbuffers::Vector<flatbuffers::Offset<file::Onset>>* list, NoteChannel channel) {
    return ReadAll(list, [&](const file::Onset& onset) {
        NoteData note = ReadOnset(onset, channel);
        note.Midi = onset.midi();
        note.Extra = Text(onset.extra());
        return note;
    });
}

}  // namespace

ChartwrightGenerator::ChartwrightGenerator(std::span<const std::uint8_t> rawBytes, bool isMetaContainer,
                                           std::string_view key) {
    std::string_view content(reinterpret_cast<const char*>(rawBytes.data()), rawBytes.size());
    if (isMetaContainer) {
        content.remove_prefix(ReadHeader(content, ClearHeader));
        if (content.size() <= kFooter) throw MetaFormatException("Chartwright:Metadata: content is too small?");
        content.remove_suffix(kFooter);
    }
    table_ = Unzip(DecryptToken(content, key));
    if (!flatbuffers::Verifier(table_.data(), table_.size()).VerifyBuffer<file::General>(nullptr))
        throw NoteGeneratorException("the table of notes is damaged");
    general_ = flatbuffers::GetRoot<file::General>(table_.data());
}

Notes ChartwrightGenerator::VocalOnset() const { return ReadNotes(general_->onset_vocal(), NoteChannel::Vocal); }
Notes ChartwrightGenerator::MelodyOnset() const { return ReadNotes(general_->onset_melody(), NoteChannel::Melody); }
Notes ChartwrightGenerator::InstrumentsOnset() const {
    return ReadNotes(general_->onset_instrument(), NoteChannel::Instrument);
}

Notes ChartwrightGenerator::BeatOnset() const {
    return ReadAll(general_->onset_beat(), [](const file::OnsetBeat& beat) {
        NoteData note = ReadOnset(beat, NoteChannel::Beat);
        note.Label = beat.label();
        return note;
    });
}

std::optional<Notes> ChartwrightGenerator::DrumOnset() const {
    try {
        return ReadAll(general_->onset_drum(), [](const file::OnsetDrum& drum) {
            NoteData note = ReadOnset(drum, NoteChannel::Drum);
            note.Extra = Text(drum.extra());
            note.Drums = ReadDrums(note.Extra);
            return note;
        });
    } catch (const std::exception&) { return {}; }
}

std::optional<SongMeta> ChartwrightGenerator::GetSongMeta() const {
    try {
        SongMeta meta;
        meta.ChartwrightVersion = Text(general_->chartwright_version());
        meta.BPM = static_cast<int>(general_->bpm());
        meta.Duration = Seconds(general_->duration());
        meta.OnsetPerSec = static_cast<float>(engine::RoundToEven(general_->onset_per_sec(), 3));
        meta.DominantSegment = general_->dominant_segment();
        meta.PowerFreq = SimpleArrayJSONParse(Text(general_->power_freq_def()));
        meta.Meta = Text(general_->meta());
        meta.Genres = ReadGenres(Text(general_->genre()));
        meta.Mood = ReadMood(Text(general_->mood()));
        meta.Instrument = Text(general_->instrument());
        return meta;
    } catch (const std::exception&) { return {}; }
}

std::vector<NovelSegmentData> ChartwrightGenerator::NovelSegments() const {
    const Notes melody = MelodyOnset();
    return ReadAll(general_->novel_segment(), [&](const file::NovelSegment& segment) {
        NovelSegmentData data{.Time = Seconds(segment.time()),
                              .Duration = Seconds(segment.duration()),
                              .Label = segment.label(),
                              .Power = segment.power(),
                              .MidPower = segment.midpower(),
                              .OnSet = static_cast<int>(segment.onset()),
                              .Arousal = segment.arousal(),
                              .Valence = segment.valence()};
        if (data.OnSet == 0 && !melody.empty())
            data.OnSet = GetNumerOfOnsetNotesInThisSegment(melody, data.Time, data.Duration);
        return data;
    });
}

int BinarySearchIndexAfterNoteTime(const Notes& notes, float time) {
    int low = 0, high = static_cast<int>(notes.size()) - 1;
    while (low <= high) {
        const int middle = (low + high) / 2;
        const int before = std::max(middle - 1, 0);
        const float at = notes[static_cast<std::size_t>(middle)].Time;
        if (time <= at && time >= notes[static_cast<std::size_t>(before)].Time) return middle;
        if (time < at) high = middle - 1;
        else low = middle + 1;
    }
    return -1;
}

int GetNumerOfOnsetNotesInThisSegment(const Notes& notes, float time, float duration) {
    if (notes.empty()) return 0;
    int first = BinarySearchIndexAfterNoteTime(notes, time);
    if (first < 0 && time <= notes.front().Time) first = 0;
    int last = BinarySearchIndexAfterNoteTime(notes, time + duration);
    if (last < 0 && time + duration >= notes.back().Time) last = static_cast<int>(notes.size());
    return first < 0 || last < first ? 0 : last - first;
}

}  // namespace game::chartwright
