/*
 * Holds the constants and enums with which the MIDI reader and the note parser name what stands in
 * a chart file. Nothing runs here. An event carries one value of each of the two event enums, and
 * the one that is None tells that the event belongs to the other kind.
 */
#pragma once
#include "engine/base/types/Type.h"

namespace game::safemode {

struct SafeModeMidiHelper {
    // Divided by the microseconds of a quarter note this gives beats per minute: 60000000 / 500000
    // = 120, the pair a file starts with.
    static constexpr std::uint32_t MicroSecondsPerMinute = 60000000;
    static constexpr std::uint8_t Min_MidiChannel = 0, Max_MidiChannel = 15;
    // Channels count from 0 here, so this is the one that musicians call channel 10.
    static constexpr std::uint8_t Drum_Channel = 9;
    // Data bytes in MIDI carry seven bits, hence 127 as the upper end here and in the ranges
    // below.
    static constexpr std::uint8_t Min_NoteNumber = 0, Max_NoteNumber = 127;
    static constexpr std::uint8_t Min_Velocity = 0, Max_Velocity = 127;
    static constexpr std::uint8_t Min_Controller = 0, Max_Controller = 127;
    static constexpr std::uint8_t Min_GenericParameter = 0, Max_GenericParameter = 127;
};

// The values equal the format numbers in a MIDI file's header, so they must not be renumbered.
enum class MidiFormat : int { SingleTrack = 0, MultiTrack = 1, MultiSong = 2 };
DESCRIBED_ENUM(MidiFormat, SingleTrack, MultiTrack, MultiSong)

enum class MidiTimeFormat : int { TicksPerBeat = 0, FamesPerSecond = 1 };
DESCRIBED_ENUM(MidiTimeFormat, TicksPerBeat, FamesPerSecond)

enum class MidiChannelEvent : int {
    None = 0,
    Note_On = 1,
    Note_Off = 2,
    Note_Aftertouch = 3,
    Controller = 4,
    Program_Change = 5,
    Channel_Aftertouch = 6,
    Pitch_Bend = 7,
    Unknown = 8,
};
DESCRIBED_ENUM(MidiChannelEvent, None, Note_On, Note_Off, Note_Aftertouch, Controller, Program_Change,
               Channel_Aftertouch, Pitch_Bend, Unknown)

enum class MidiMetaEvent : int {
    None = 0,
    Sequence_Number = 1,
    Text_Event = 2,
    Copyright_Notice = 3,
    Sequence_Or_Track_Name = 4,
    Instrument_Name = 5,
    Lyric_Text = 6,
    Marker_Text = 7,
    Cue_Point = 8,
    Midi_Channel_Prefix_Assignment = 9,
    End_of_Track = 10,
    Tempo = 11,
    Smpte_Offset = 12,
    Time_Signature = 13,
    Key_Signature = 14,
    Sequencer_Specific_Event = 15,
    Unknown = 16,
};
DESCRIBED_ENUM(MidiMetaEvent, None, Sequence_Number, Text_Event, Copyright_Notice, Sequence_Or_Track_Name,
               Instrument_Name, Lyric_Text, Marker_Text, Cue_Point, Midi_Channel_Prefix_Assignment, End_of_Track, Tempo,
               Smpte_Offset, Time_Signature, Key_Signature, Sequencer_Specific_Event, Unknown)

enum class ControllerType : int {
    None,
    BankSelect,
    Modulation,
    BreathController,
    FootController,
    PortamentoTime,
    DataEntry,
    MainVolume,
    Balance,
    Pan,
    ExpressionController,
    EffectControl1,
    EffectControl2,
    GeneralPurposeController1,
    GeneralPurposeController2,
    GeneralPurposeController3,
    GeneralPurposeController4,
    DamperPedal,
    Portamento,
    Sostenuto,
    SoftPedal,
    LegatoFootswitch,
    Hold2,
    SoundController1,
    SoundController2,
    SoundController3,
    SoundController4,
    SoundController6,
    SoundController7,
    SoundController8,
    SoundController9,
    SoundController10,
    GeneralPurposeController5,
    GeneralPurposeController6,
    GeneralPurposeController7,
    GeneralPurposeController8,
    PortamentoControl,
    Effects1Depth,
    Effects2Depth,
    Effects3Depth,
    Effects4Depth,
    Effects5Depth,
    DataIncrement,
    DataDecrement,
    NonRegisteredParameter,
    RegisteredParameter,
    ResetControllers,
    AllNotesOff,
    OmniModeOn,
    OmniModeOff,
    Unknown,
};

}  // namespace game::safemode
