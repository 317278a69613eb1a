#pragma once
#include "engine/base/Prelude.h"

namespace engine {
class Samples;
}

namespace game {

// Finds the notes in a decoded song by its loudness alone: it is cut into half beats, and a cut stays where the sound
// rises.
class AudioInfo {
public:
    struct SampleInfo {
        std::size_t index = 0;  // in the interleaved samples
        double timeAppear = 0;
        double waveValue = 0;
    };
    struct PeakSampleInfo {
        SampleInfo begin, end;
        float avgPeak = 0;  // mean magnitude
        float volume = 0;   // root mean square
        bool hasChanceDual = false;
    };

    // The tempo is an estimate; it is halved or doubled once to come between 80 and 200. Throws when there is none.
    AudioInfo(std::shared_ptr<engine::Samples> sound, int estimatedBPM);

    std::vector<PeakSampleInfo> GeneratePeaks() const;

    int BPM;
    int StepSamples;  // half a beat in samples of one channel

private:
    std::vector<PeakSampleInfo> GetSampleEvent() const;
    bool CanCombinePeaks(const PeakSampleInfo& peak) const;
    void AddPeak(std::size_t from, std::size_t to, std::vector<PeakSampleInfo>& peaks) const;
    std::size_t FindFirstSound() const;
    std::size_t FindFirstAttack(std::size_t firstSound) const;
    SampleInfo SampleAt(std::size_t index) const;
    std::vector<float> Values(std::size_t from, std::size_t count) const;  // interleaved; fewer at the end

    std::shared_ptr<engine::Samples> sound_;  // read in pieces: an hour of it is a gigabyte of floats
    std::size_t size_, channels_;
};

}  // namespace game
