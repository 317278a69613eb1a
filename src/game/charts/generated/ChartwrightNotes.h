#pragma once
// What the analysis of a song found, in seconds.
#include "engine/base/types/Type.h"

namespace game::chartwright {

enum class NoteChannel : int { Vocal = 0, Melody = 1, Drum = 2, Instrument = 3, Peak = 4, Beat = 5 };

enum class DrumType : int {
    Bass = 0,
    Clap = 1,
    Snare = 2,
    Toms = 3,
    HatClose = 4,
    HatOpen = 5,
    CymbalRide = 6,
    CymbalCrash = 7,
    Others = 8
};

struct NoteData {
    float Time = 0;
    float Duration = 0;
    float Power = 0;
    int Confidence = 0;
    int Priority = 0;  // 0 for the channel that leads; the higher, the sooner a note gives way
    int Midi = 0;      // its pitch
    std::string Extra = {};
    NoteChannel Channel = NoteChannel::Vocal;
    int Label = 0;                                       // as the analysis has marked a beat; other notes have none
    std::vector<std::pair<DrumType, float>> Drums = {};  // heard together, each with its strength

    float End() const { return Time + Duration; }
};
using Notes = std::vector<NoteData>;

struct NovelSegmentData {
    float Time = 0, Duration = 0;
    int Label = 0, Power = 0, MidPower = 0;
    int OnSet = 0;  // notes of the melody in it
    float Arousal = 0, Valence = 0;
};

struct SongGenre {
    enum class GenreEnum : int {
        Blues,
        Classical,
        Country,
        Electronic,
        Folk,
        HipHop,
        Instrumental,
        Jazz,
        Pop,
        Rock,
        RnB,
        Spoken,
        Unknown
    };
    GenreEnum Genre = GenreEnum::Unknown;
    float Confidence = 0;  // percent
};

struct SongMood {
    enum class ArousalEnum : int { Calm, Neutral, Energetic };
    enum class ValenceEnum : int { Sad, Neutral, Happy };
    ArousalEnum ArousalType = ArousalEnum::Calm;
    float ArousalValue = 0;
    ValenceEnum ValenceType = ValenceEnum::Sad;
    float ValenceValue = 0;
};

struct SongMeta {
    std::string ChartwrightVersion;
    int BPM = 0;
    float Duration = 0;
    float OnsetPerSec = 0;
    int DominantSegment = 0;
    std::vector<float> PowerFreq;
    std::string Meta;
    std::optional<std::vector<SongGenre>> Genres;
    SongMood Mood;
    std::string Instrument;
};

}  // namespace game::chartwright
