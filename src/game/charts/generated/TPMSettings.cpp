#include "game/charts/generated/TPMSettings.h"

#include <numeric>

namespace game::chartwright {

namespace {

float Mean(std::span<const float> numbers) {
    return std::accumulate(numbers.begin(), numbers.end(), 0.0f) / static_cast<float>(numbers.size());
}

}  // namespace

TPMSettings::TPMSettings(float highest, float step, float window)
    : maxAllowed(std::clamp(highest, 1.0f, 1000.0f)),
      timeStep(std::clamp(step, 0.01f, 1000.0f)),
      timeWindow(std::clamp(window, 0.01f, 1000.0f)) {}

void TPMSettings::UpdateCalculatedTPMAndAVGTPM(const Notes& notes) {
    if (notes.empty()) return;
    CalculatedTPM.clear();
    float time = 0, sum = 0;
    std::size_t first = 0, end = 0;
    while (time <= notes.back().Time) {
        while (notes[first].Time < time) first++;
        while (end < notes.size() && notes[end].Time <= time + timeWindow) end++;
        if (end == notes.size()) break;
        CalculatedTPM.push_back(static_cast<float>(end - first) / timeWindow * 60);
        sum += CalculatedTPM.back();
        if (time + timeStep == time) break;  // weeks into a song, a step is too small to count
        time += timeStep;
    }
    if (!CalculatedTPM.empty()) EffectiveAVG = sum / static_cast<float>(CalculatedTPM.size());
}

void TPMSettings::UpdateMaxMinEffectiveTPM() {
    if (CalculatedTPM.empty()) return;
    std::vector<float> sorted = CalculatedTPM;
    std::ranges::sort(sorted);
    EffectiveMin = Mean(std::span(sorted).first(sorted.size() / 4));
    EffectiveMax = Mean(std::span(sorted).last(sorted.size() / 5));
}

}  // namespace game::chartwright
