/*
 * Builds the file of an analysed song, lets the generator turn it into a chart, and checks that
 * damaged copies are refused with the right message. Song fills a FlatBuffers table, and Seal
 * compresses, encrypts, signs and encodes it, steps the reader has to undo in reverse. Seal counts
 * out the key bytes by itself, so they must stay equal to those in kKey. The later tests call
 * single steps directly, such as filling silences and reading the small texts inside the table.
 */
#include <gtest/gtest.h>
#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <zlib.h>

#include <numeric>

#include "engine/base/Log.h"
#include "engine/files/Settings.h"
#include "game/charts/ChartSession.h"
#include "game/charts/generated/ChartwrightGenerator.h"
#include "game/charts/generated/Chartwright_generated.h"
#include "game/charts/generated/GeneratedChart.h"
#include "game/charts/generated/OnsetCombiner.h"
#include "game/charts/generated/SongTexts.h"

using namespace game;
using namespace game::chartwright;

namespace {

const std::string kKey = "AAECAwQFBgcICQoLDA0ODxAREhMUFRYXGBkaGxwdHh8=";  // the bytes 0 to 31

std::string Base64(std::span<const std::uint8_t> bytes) {
    // Four characters for each three bytes begun, plus one for the zero that EVP_EncodeBlock
    // writes at the end. One byte needs 5 places, and resizing to the returned length of 4 drops
    // the zero again.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, 0);
    text.resize(static_cast<std::size_t>(
        EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()), bytes.data(), static_cast<int>(bytes.size()))));
    // Changes to the URL form of the alphabet, which Fernet tokens use.
    std::ranges::replace(text, '+', '-');
    std::ranges::replace(text, '/', '_');
    return text;
}

// A chart file around a finished table.
std::vector<std::uint8_t> Seal(const flatbuffers::FlatBufferBuilder& table) {
    // compressBound reckons with the short zlib wrapper; the extra 64 bytes leave room for the
    // longer gzip one, so a single deflate call can finish.
    std::vector<std::uint8_t> zipped(compressBound(table.GetSize()) + 64);
    z_stream stream{};
    // 31 is the largest window, 15, plus 16, which asks zlib for a gzip wrapper.
    deflateInit2(&stream, 9, Z_DEFLATED, 31, 8, Z_DEFAULT_STRATEGY);
    stream.next_in = table.GetBufferPointer();
    stream.avail_in = table.GetSize();
    stream.next_out = zipped.data();
    stream.avail_out = static_cast<unsigned>(zipped.size());
    deflate(&stream, Z_FINISH);
    zipped.resize(stream.total_out);
    deflateEnd(&stream);

    std::uint8_t key[32];
    std::iota(std::begin(key), std::end(key), std::uint8_t{0});
    // The layout of a Fernet token: a version byte, 8 bytes of time and 16 of initialisation
    // vector make 25, then comes the encrypted data. Time and vector stay zero. The last 16 bytes
    // are room for padding, which always adds something: 96 bytes become 112.
    std::vector<std::uint8_t> token(25 + zipped.size() + 16);
    token[0] = 0x80;
    int size = 0, rest = 0;
    EVP_CIPHER_CTX* context = EVP_CIPHER_CTX_new();
    // The second half of the key encrypts, and the first half signs below.
    EVP_EncryptInit_ex(context, EVP_aes_128_cbc(), nullptr, key + 16, token.data() + 9);
    EVP_EncryptUpdate(context, token.data() + 25, &size, zipped.data(), static_cast<int>(zipped.size()));
    EVP_EncryptFinal_ex(context, token.data() + 25 + size, &rest);
    EVP_CIPHER_CTX_free(context);
    token.resize(25 + static_cast<std::size_t>(size + rest) + 32);
    // The signature covers everything before it, so it comes last, once the token has its final
    // length.
    HMAC(EVP_sha256(), key, 16, token.data(), token.size() - 32, token.data() + token.size() - 32, nullptr);

    const std::string file = "%a song\n" + Base64(token) + std::string(83, '#');
    return {file.begin(), file.end()};
}

// A minute of singing, a note each half second, with drums where the voice rests.
std::vector<std::uint8_t> Song() {
    flatbuffers::FlatBufferBuilder table;
    std::vector<flatbuffers::Offset<file::Onset>> vocals;
    // Notes start every 500 ms from 1000 on. Leaving out each sixteenth step skips 7 of 120, so
    // 113 remain. The first one skipped is i = 15, at 8500 ms, exactly where the drum is placed.
    for (unsigned i = 0; i < 120; i++) {
        if (i % 16 == 15) continue;
        const auto power = static_cast<std::uint8_t>(i > 60 ? 250 : 100 + i % 3);
        vocals.push_back(file::CreateOnset(table, 1000 + i * 500, i % 8 == 6 ? 900 : 300, power, 90,
                                           static_cast<std::uint16_t>(60 + i % 5)));
    }
    const std::vector drums{
        file::CreateOnsetDrum(table, 8500, 100, 50, 50, table.CreateString("BD0.8|SD0.5|XX1|HCloud"))};
    const std::vector beats{file::CreateOnsetBeat(table, 1000, 10, 1, 1, 1)};
    const std::vector segments{file::CreateNovelSegment(table, 0, 20000, 0, 0, 0, 0, 0.1f, 0),
                               file::CreateNovelSegment(table, 30000, 20000, 0, 0, 0, 0, 0.9f, 0)};
    // FlatBuffers cannot build one object inside another, so strings and vectors must be finished
    // before GeneralBuilder opens the table.
    const auto vocalList = table.CreateVector(vocals);
    const auto drumList = table.CreateVector(drums);
    const auto beatList = table.CreateVector(beats);
    const auto segmentList = table.CreateVector(segments);
    file::GeneralBuilder song(table);
    song.add_bpm(120);
    song.add_duration(62000);
    song.add_onset_vocal(vocalList);
    song.add_onset_drum(drumList);
    song.add_onset_beat(beatList);
    song.add_novel_segment(segmentList);
    table.Finish(song.Finish());
    return Seal(table);
}

Notes At(std::initializer_list<float> times, float duration) {
    Notes notes;
    for (float time : times) notes.push_back({.Time = time, .Duration = duration});
    return notes;
}

}  // namespace

TEST(GeneratedCharts, SongBecomesAChart) {
    const engine::LogCapture quiet;
    // GenerateChartwright gets no key from its caller, so it has to be in the settings first.
    engine::TheSettings().Set("charts.analysis_key", kKey);
    ChartSession session;
    NoteList notes;
    float speed = 0;
    std::string error;
    GenerateChartwright(Song(), session,
                        {.OnComplete = [&](const NoteList& list, float at) { notes = list, speed = at; },
                         .OnError = [&](const std::string& message) { error = message; }});
    EXPECT_EQ(error, "");
    ASSERT_GT(notes.size(), 100u);
    EXPECT_EQ(speed, 10);
    EXPECT_TRUE(notes.back()->isLastNote);
    EXPECT_EQ(session.moodMapListNew.size(), 2u);

    int pairs = 0;
    for (std::size_t i = 1; i < notes.size(); i++) {
        const game::NoteData &note = *notes[i], &before = *notes[i - 1];
        EXPECT_TRUE(note.laneIndex >= 0 && note.laneIndex < 4);
        pairs += note.timeAppear == before.timeAppear;
        // Two neighbouring notes may share a lane only if the later one is part of a dual.
        EXPECT_TRUE(note.laneIndex != before.laneIndex || note.IsDual()) << i;
    }
    EXPECT_EQ(pairs, 1);
}

TEST(GeneratedCharts, DamagedFilesAreRefused) {
    const auto song = Song();
    const auto read = [](std::vector<std::uint8_t> bytes) -> std::string {
        try {
            // Constructing the generator already reads the whole file, so each refusal shows up
            // here as an exception. An empty text means that the file was accepted.
            ChartwrightGenerator(bytes, true, kKey);
        } catch (const std::exception& failure) { return failure.what(); }
        return "";
    };
    const auto with = [&](std::size_t at, char value) {
        auto bytes = song;
        bytes[at] = static_cast<std::uint8_t>(value);
        return read(bytes);
    };
    // The header "%a song" and its line break fill bytes 0 to 7. Byte 8 is therefore the first
    // character of the token, which carries the version, and byte 100 lies in the encrypted data.
    // The swap between A and B makes sure that this byte really changes.
    EXPECT_EQ(read(song), "");
    EXPECT_EQ(with(0, '#'), "Chartwright:Metadata: Wrong clear header Format!");
    EXPECT_EQ(with(1, '\n'), "Chartwright:Metadata: Empty clear header!");
    EXPECT_EQ(with(8, 'A'), "Unable to decrypt file");  // another version
    EXPECT_EQ(with(100, song[100] == 'A' ? 'B' : 'A'), "Unable to decrypt file");
    EXPECT_EQ(read({song.begin(), song.begin() + 60}), "Chartwright:Metadata: content is too small?");
}

TEST(GeneratedCharts, SilencesAreFilled) {
    Notes main = At({0, 3}, 1);
    // The silence runs from 1 to 3. The note at 0.995 is taken although it begins 0.005 before the
    // first one ends. The one at 1.5 is left out, as it lies within the second that the added note
    // now covers. The one at 2.9 is taken but shortened from 1 to 0.2.
    FillSilences(main, At({0.995f, 1.5f, 2.9f}, 1), 4, 1);
    std::vector<float> times;
    for (const auto& note : main) times.push_back(note.Time);
    EXPECT_EQ(times, (std::vector{0.0f, 0.995f, 2.9f, 3.0f}));
    EXPECT_EQ(main[2].Duration, 0.2f);
    EXPECT_EQ(main[2].Priority, 1);
}

TEST(GeneratedCharts, NotesOfASegmentAreCounted) {
    const Notes notes = At({1, 2, 3}, 0);
    EXPECT_EQ(GetNumerOfOnsetNotesInThisSegment(notes, 0.5f, 2), 2);
    // Pins the edge: a segment beginning exactly on the note at 1 counts one note, while one
    // beginning half a second earlier counts two.
    EXPECT_EQ(GetNumerOfOnsetNotesInThisSegment(notes, 1, 2), 1);
    EXPECT_EQ(GetNumerOfOnsetNotesInThisSegment(notes, 0, 10), 3);
    EXPECT_EQ(GetNumerOfOnsetNotesInThisSegment(notes, 3.5f, 1), 0);
    // The result is the index of the note at time 1 itself, not of the one after it.
    EXPECT_EQ(BinarySearchIndexAfterNoteTime(At({1, 2, 3, 4, 5}, 0), 1), 0);
}

TEST(GeneratedCharts, SmallTextsAreRead) {
    // Each part is a two-letter code followed by a strength. An unknown code becomes Others, and a
    // part whose rest is not a number is dropped.
    EXPECT_EQ(ReadDrums("BD0.8|SD0.5|XX1|HCloud"),
              (std::vector<std::pair<DrumType, float>>{
                  {DrumType::Bass, 0.8f}, {DrumType::Snare, 0.5f}, {DrumType::Others, 1.0f}}));
    // A single genre gives no result at all. In a longer list an unreadable confidence counts as
    // 0, and an unknown name keeps its place as Unknown.
    EXPECT_FALSE(ReadGenres("Pop=0.9"));
    EXPECT_EQ(ReadGenres("Pop=0.9,Rock=loud")->at(1).Confidence, 0);
    EXPECT_EQ(ReadGenres("Hip-Hop=0.5,Metal=0.5")->at(1).Genre, SongGenre::GenreEnum::Unknown);
    // The key t may come twice. Its words are matched regardless of case, and one that is not
    // known, like "glad", leaves the valence at Neutral.
    const SongMood mood = ReadMood("a=0.5,v=-0.2,t=ENERGETIC,t=glad");
    EXPECT_EQ(mood.ValenceValue, -0.2f);
    EXPECT_EQ(mood.ArousalType, SongMood::ArousalEnum::Energetic);
    EXPECT_EQ(mood.ValenceType, SongMood::ValenceEnum::Neutral);
    // An empty entry is skipped, but one that is not a number throws.
    EXPECT_EQ(SimpleArrayJSONParse("[1,2,,3]"), (std::vector<float>{1, 2, 3}));
    EXPECT_THROW(SimpleArrayJSONParse("[1,x]"), std::invalid_argument);
}
