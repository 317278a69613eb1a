#pragma once
#include "game/kit/singletons/SceneSingleton.h"
#include "game/safemode/vellotap/charts/MidiParser.h"
#include "game/safemode/vellotap/charts/MidiParserConfig.h"

namespace game::vellotap {

// Holds the notes of the song that is about to be played.
class NoteManager final : public MonoSingleton<NoteManager> {
public:
    engine::Ref<MidiParserConfig> _config;

    // False, with an error in the log, for a chart that cannot be had or has no notes: the old ones stay. False also
    // for one that arrives after the next was asked for.
    engine::Task<bool> LoadNotesFromUrlAsync(std::string midiUrl);
    engine::Task<bool> LoadFromStreamingAssetsAsync(std::string midiPath);
    MidiParser::Notes& GetNotes() { return _notesData; }
    const std::vector<NoteEntry>& GetNoteSignal() const { return MidiParser::noteSignal(); }
    void Clear() { _notesData.clear(); }
    DESCRIBED(NoteManager, _config)

private:
    engine::Task<bool> Take(engine::Task<std::optional<MidiParser::Notes>> loading);
    MidiParser::Notes _notesData;
};

}  // namespace game::vellotap
