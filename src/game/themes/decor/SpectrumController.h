#pragma once
#include "engine/scene/Component.h"

namespace game {

class SpectrumContent;

// Columns of lit cells that wave, higher while the player plays.
class SpectrumController : public engine::Component {
public:
    std::vector<engine::Ref<SpectrumContent>> listContent;  // none: copies of its first child
    float size = 85;                                        // from one of those to the next
    float hitDuration = 1;                                  // seconds within which a release does not count
    float speed = 20, step = 40;                            // degrees a second, and from column to column
    int mode = 1;
    float mode2_delay = 0.5f, changeModeDuration = 3;
    bool shouldRandomMode = true;
    bool isHit = false;

    void NoteTouch(bool touchOn, bool forceEnd);
    void PlaySpectrum() { isHit = true; }
    void ChangeMode();
    void InitContent();
    DESCRIBED(SpectrumController, listContent, size, hitDuration, speed, step, mode, mode2_delay, changeModeDuration,
              shouldRandomMode)

private:
    void OnFirstFrame() override;
    void OnFrame() override;
    float angle = 0, changeModeElaspedTime = 0;
    double cacheTime = 0;
};

}  // namespace game
