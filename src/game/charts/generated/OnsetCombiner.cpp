#include "game/charts/generated/OnsetCombiner.h"

#include "game/charts/generated/ChartwrightGenerator.h"
#include "game/charts/generated/TPMSettings.h"

namespace game::chartwright {

namespace {

constexpr float kShortestNote = 0.2f;
constexpr int kDrumPriority = 2, kInstrumentPriority = 3;
constexpr int kFillerPitch = 40;

// A melody that starts well before the singing opens the song.
void LeadIn(Notes& main, const Notes& melody, float distance) {
    if (melody.empty() || main.front().Time - melody.front().Time <= distance) return;
    main.insert(main.begin(), melody.front());
    main.front().Priority = 1;
}

}  // namespace

void FillSilences(Notes& main, const Notes& second, float songLength, int priority, std::optional<int> pitch) {
    Notes filled;
    filled.reserve(main.size() + second.size());
    std::size_t next = 0;  // index into the second list
    for (std::size_t i = 0; i < main.size(); i++) {
        filled.push_back(std::move(main[i]));
        const float silenceEnd = i + 1 < main.size() ? main[i + 1].Time : songLength;
        while (next < second.size()) {
            const float from = filled.back().End() - 0.01f;
            while (next < second.size() && from > second[next].Time) next++;
            if (next == second.size() || silenceEnd - second[next].Time <= 0) break;
            NoteData note = second[next++];
            note.Priority = priority;
            note.Duration = std::max(std::min(note.Duration, silenceEnd - note.Time), kShortestNote);
            if (pitch) note.Midi = *pitch;
            filled.push_back(std::move(note));
        }
    }
    main = std::move(filled);
}

Notes GetTPMNotes(const ChartwrightGenerator& generator, const TPMSettings& settings) {
    if (generator.BeatOnset().empty())
        throw std::runtime_error(
            "beatNotes must NOT be null or empty! Please use TPMControl for files without beat data!");
    const std::optional<SongMeta> meta = generator.GetSongMeta();
    if (!meta) throw std::runtime_error("the length of the song cannot be read");

    const Notes melody = generator.MelodyOnset();
    Notes main = generator.VocalOnset();
    if (main.empty()) {
        main = melody;
    } else {
        LeadIn(main, melody, std::max(0.4f, 60 / settings.maxAllowed));
        FillSilences(main, melody, meta->Duration, 1);
    }
    if (main.empty()) throw std::runtime_error("the song has neither voice nor melody");
    FillSilences(main, generator.DrumOnset().value_or(Notes()), meta->Duration, kDrumPriority, kFillerPitch);
    FillSilences(main, generator.InstrumentsOnset(), meta->Duration, kInstrumentPriority, kFillerPitch);
    return main;
}

}  // namespace game::chartwright
