#pragma once
#include "engine/motion/Tween.h"
#include "game/themes/variants/ThemePhaseSprites.h"

namespace engine {
class AudioSource;
}  // namespace engine

namespace game {

// A theme whose particles pulse with the song. It plays a silent copy of the song to have a spectrum.
class VisualTheme : public ThemePhaseSprites {
public:
    int frame2Visual = 5;  // frames from one reading to the next
    int powerFFT = 700;
    DESCRIBED(VisualTheme, frame2Visual, powerFFT)

protected:
    void OnEnabled() override;
    void OnFrame() override;
    void OnPhase(int phase) override;

private:
    bool GetAudioVisual();  // false while there is nothing to play
    void OnAudioStart(float time);
    void OnAudioPause();
    void OnAudioResume();
    void OnAudioSeek(float time);

    engine::Ref<engine::AudioSource> au;
    engine::Tween changeTween;
    int currFrame = 0;
};

}  // namespace game
