#pragma once
#include "game/charts/generated/ChartwrightNotes.h"

namespace game::chartwright {

// How many taps a minute a chart may ask for, and how many it does: counted in a window that moves over the song.
class TPMSettings {
public:
    explicit TPMSettings(float maxAllowed, float timeStep = 0.2f, float timeWindow = 3);

    void UpdateCalculatedTPMAndAVGTPM(const Notes& notes);
    void UpdateMaxMinEffectiveTPM();

    float maxAllowed;
    float timeStep, timeWindow;  // seconds
    float EffectiveAVG = 0;
    float EffectiveMin = 0;  // taps a minute in the quietest quarter of the song
    float EffectiveMax = 0;  // taps a minute in the busiest fifth
    std::vector<float> CalculatedTPM;
};

}  // namespace game::chartwright
