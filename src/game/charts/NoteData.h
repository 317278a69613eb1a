#pragma once
#include "engine/base/types/Any.h"
#include "engine/base/types/Type.h"

namespace game {

// What a note asks of the player. The numbers are kept in stored charts and settings.
enum class NoteDataType : int {
    Single = 0,       // a tap
    Multi = 1,        // a long tile to hold
    Dual_Single = 2,  // one of two taps at the same time
    Dual_Multi = 3,   // one of two long tiles at the same time
    Hold = 4,
    Slide = 5,  // a long tile that moves to another lane
    Dual_Slide = 6,
    Multi_Sfx = 7,  // a long tile made of short repeated notes
    Dual_Multi_Sfx = 8,
    Companion_Tile = 9,
    Big_Tile = 10,  // wants several taps
    Single_Mood_Change = 11,
    Single_Flick = 12,
    Dual_Single_Flick = 13,
    Wavy = 14,        // back-to-back long notes on neighbouring lanes
    Trace_Tile = 15,  // overlapping long notes on any lanes
    Strong = 16,
    Fever = 17,
    All_Lane_Strong = 18,
    Spam = 19,
    All_Lane_Flick = 20,
    Red_Tile_Single = 21,
    Red_Tile_Multi = 22,
    Red_Tile_Dual_Single = 23,
    Red_Tile_Dual_Multi = 24,
};

DESCRIBED_ENUM(NoteDataType, Single, Multi, Dual_Single, Dual_Multi, Hold, Slide, Dual_Slide, Multi_Sfx, Dual_Multi_Sfx,
               Companion_Tile, Big_Tile, Single_Mood_Change, Single_Flick, Dual_Single_Flick, Wavy, Trace_Tile, Strong,
               Fever, All_Lane_Strong, Spam, All_Lane_Flick, Red_Tile_Single, Red_Tile_Multi, Red_Tile_Dual_Single,
               Red_Tile_Dual_Multi)
std::string_view ToString(NoteDataType type);

// One note of a chart.
//
// Chart time is seconds from the chart's first tick. Played time is chart time after the song's clips with their
// speeds. A tick is the chart file's own unit; a note longer than one tile in ticks is a long note.
struct NoteData {
    int noteEvent = -1;  // numbers the first and last note of each clip of the song; -1 on all others
    float timeKeepSong = 0.2f;
    int indexTrack = 0;  // the clip in which the note starts, from 1
    float speedBegin = 1;
    float timeAppear = 0;
    float timeAppearScaleApplied = 0;  // in played time
    int nodeID = 0;                    // the note number in the chart file
    float realDuration = 0;
    float duration = 0;  // 0 for a tap
    float durationScaleApplied = 0;
    int velocity = 0;  // in charts it says what kind of note is meant
    int laneIndex = 0;
    int noteOrder = 0;
    int mood = -1;
    int laneSlider = 0;  // where a slide ends

    // A note made from a chain: one entry for each lane it moves to.
    std::optional<std::vector<int>> segmentLane;
    std::optional<std::vector<int>> segmentMidi;
    std::optional<std::vector<float>> segmentDurationScaled;
    std::optional<std::vector<float>> segmentNoteDuration;  // one more: the lane it starts on comes first

    NoteDataType type = NoteDataType::Single;
    bool isLastNote = false;
    bool excludeFromRendering = false;
    int midiDuration = 0;  // ticks
    int midiTimeOn = 0;    // ticks
    bool inCompanionPhase = false;
    bool forceLanePos = false;  // keep laneIndex, rather than let the game choose a lane
    int numberOfTap = 0;
    bool tutorial2_firstNote = false;
    bool canCollect = false;
    std::map<std::string, engine::Any> dataDic;  // free extras, such as "moodChangeCode"

    // A note of its own: extras, marks of the tutorial and of collecting, and the stage lengths stay behind.
    std::shared_ptr<NoteData> Clone() const;
    std::string ToString() const;

    int MidiTimeOff() const { return midiTimeOn + midiDuration; }
    bool IsDual() const { return type == NoteDataType::Dual_Single || type == NoteDataType::Dual_Multi; }

    DESCRIBED(NoteData, noteEvent, timeKeepSong, indexTrack, speedBegin, timeAppear, timeAppearScaleApplied, nodeID,
              realDuration, duration, durationScaleApplied, velocity, laneIndex, noteOrder, mood, laneSlider,
              segmentLane, segmentMidi, segmentDurationScaled, segmentNoteDuration, type, isLastNote,
              excludeFromRendering, midiDuration, midiTimeOn, inCompanionPhase, forceLanePos, numberOfTap,
              tutorial2_firstNote, canCollect)
};

using NotePtr = std::shared_ptr<NoteData>;
using NoteList = std::vector<NotePtr>;

}  // namespace game
