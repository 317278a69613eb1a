#pragma once

namespace engine {
class Clip;
class Samples;
}  // namespace engine

// How loud a sound is, in decibels below full scale.
namespace game::DSPHelper {

// Between two moments, in seconds. Silence is minus infinity; an empty stretch is not a number. The first may run on a
// worker.
float CalculateAverageDB(engine::Samples& sound, float start, float end);
float CalculateAverageDB(const engine::Clip& clip, float start, float end);
// What a volume is multiplied by to bring one level to another.
float CalculateVolumeAdjustment(float sourceDB, float targetDB);

}  // namespace game::DSPHelper
