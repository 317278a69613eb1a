/*
 * Both loaders pass a parser task to Take, which replaces the held notes only once a chart has
 * arrived with at least one note in it.
 */
#include "game/safemode/vellotap/notes/NoteManager.h"

#include "engine/base/Log.h"

namespace game::vellotap {

engine::Task<bool> NoteManager::Take(engine::Task<std::optional<MidiParser::Notes>> loading) {
    try {
        std::optional<MidiParser::Notes> notes = co_await loading;
        if (!notes) co_return false;
        // Thrown rather than returned, so that an empty chart leaves through the same logged path
        // as a parser error.
        if (notes->empty()) throw std::runtime_error("it has no notes");
        _notesData = std::move(*notes);
        co_return true;
    } catch (const engine::Cancelled&) { throw; } catch (const std::exception& error) {
        engine::LogError(std::string("MIDI task failed: ") + error.what());
    }
    co_return false;
}

engine::Task<bool> NoteManager::LoadNotesFromUrlAsync(std::string midiUrl) {
    return Take(MidiParser::LoadNotesFromMidiUrlAsync(std::move(midiUrl), _config));
}
engine::Task<bool> NoteManager::LoadFromStreamingAssetsAsync(std::string midiPath) {
    return Take(MidiParser::LoadFromStreamingAssetsAsync(std::move(midiPath), _config));
}

}  // namespace game::vellotap
