#pragma once
// The steps that every parser of a chart's main track shares.
#include <span>

#include "game/charts/MidiNoteParserResult.h"

namespace engine {
struct MidiEvent;
struct MidiTrack;
class TempoMap;
}  // namespace engine

namespace game {
class ISongData;
}

namespace game::midi {

// The ticks of one tile at the tempo of the first meta event.
float ReadTickPerTile(std::span<const engine::MidiEvent> metaEvents, const engine::TempoMap& tempo, float noteTimeUnit);

// A note for each pair of note-on and note-off in the played part of the song, in the order in which they end.
NoteList PairNotes(std::span<const engine::MidiEvent> events, const engine::TempoMap& tempo, float tickPerTile,
                   const ISongData& song);
int GetNoteLane(int noteNumber);
void SortByTick(NoteList& notes);  // notes of one tick keep their order

// The scroll speed at every meta event where it changes, in the order of the events.
std::vector<TimedSpeed> ReadSpeeds(std::span<const engine::MidiEvent> metaEvents, const engine::TempoMap& tempo,
                                   float tickPerTile);

// Mood marks are the low notes of the relation track; those up to the first note of the chart do not count.
std::vector<TimedMood> ReadMoods(const engine::MidiTrack& relation, const engine::MidiEvent* firstNote,
                                 const engine::TempoMap& tempo, const ISongData& song);
const engine::MidiEvent* FirstNoteOn(std::span<const engine::MidiEvent> events);

// Moods and speeds are looked up by their time, so no time may stand twice.
void RequireDistinctTimes(std::span<const TimedMood> moods);
void RequireDistinctTimes(std::span<const TimedSpeed> speeds);

// Numbers the first and the last note of every clip of the song.
void GenerateNoteEvent(const NoteList& notes, const ISongData& song);

// Deletes notes by identity; the others keep their order.
using NoteSet = std::unordered_set<const NoteData*>;
void RemoveNotes(NoteList& notes, const NoteSet& removed);

}  // namespace game::midi
