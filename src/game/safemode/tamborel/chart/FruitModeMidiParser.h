#pragma once
#include <set>
#include <span>

#include "engine/base/events/Delegate.h"
#include "game/safemode/tamborel/chart/FruitNoteData.h"

namespace engine {
class MidiFile;
class TempoMap;
struct MidiTrack;
}  // namespace engine

namespace game::tamborel {

// Reads a song's chart: fruit from the tracks "kick", "snare", "hihat", "ride" and "crash", their places and the
// effects of the sky from the track "position".
class FruitModeMidiParser {
public:
    static constexpr int MicrosecondsPerSecond = 1000000;
    static float& TickPerNote();  // from the last chart; only notes longer than this keep their duration
    static unsigned& BPM();       // the last tempo in the last chart

    using Progress = engine::Delegate<void(float, const std::vector<NoteDataRef>&)>;
    using Complete = engine::Delegate<void(const LevelMidiParseResult&, const std::vector<std::pair<float, float>>&)>;
    using Failed = engine::Delegate<void(const std::string&)>;
    // Either onComplete or onError is called before this returns.
    void GenerateNotes(std::span<const std::uint8_t> source, const Progress& onProgress, const Complete& onComplete,
                       const Failed& onError);

private:
    using Positions = std::map<std::uint32_t, std::set<std::string>>;  // by tick
    static Positions ParsePositionTrack(const engine::MidiTrack& positionTrack);
    std::vector<VFXNoteFrame> ParseVFXNote(const engine::MidiTrack& midiTrack) const;
    std::vector<NoteDataRef> ParseDataME(const engine::MidiTrack& mainTrack);
    std::string GetNoteSpawnPosition(std::uint32_t midiTimeOn);

    const engine::TempoMap* tempos_ = nullptr;
    Positions _notePositionMapping;
};

}  // namespace game::tamborel
