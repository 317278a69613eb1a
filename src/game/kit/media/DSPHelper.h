#pragma once
#include <span>
#include <vector>

namespace engine {
class Clip;
class Samples;
}  // namespace engine

// How loud a sound is, in decibels below full scale. Silence is minus infinity; what cannot be measured is not a
// number.
namespace game::DSPHelper {

// The average between two moments, in seconds. The form for Samples may run on a worker.
float CalculateAverageDB(engine::Samples& sound, float start, float end);
float CalculateAverageDB(const engine::Clip& clip, float start, float end);
float CalculateAverageDB(const engine::Clip& clip);
// What a volume is multiplied by to bring one level to another.
float CalculateVolumeAdjustment(float sourceDB, float targetDB);

// --- a simple measure of loudness
double CalculateLUFS(const engine::Clip& clip);
std::vector<float> ApplyLoudnessFilter(std::span<const float> samples);
double CalculateRMS(std::span<const float> samples);
double CalculateIntegratedLoudness(std::span<const float> samples);
double CalculateShortTermLoudness(std::span<const float> samples, int sampleRate);  // mean of windows of 3 seconds
float CalculateGainToMatchLUFS(double lufs1, double lufs2);                         // brings the second to the first
engine::Clip& AdjustAudioClipLUFS(const engine::Clip& originalClip, double targetLUFS);  // a new one

}  // namespace game::DSPHelper
