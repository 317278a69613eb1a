#pragma once
#include "engine/ui/RawImage.h"

namespace game::vellotap {

// A strip of film that runs while the game shows how it is done.
class FilmStripScroller final : public engine::Component {
public:
    float _speedY = 0.4f;  // lengths of the strip a second
    void StartRun(bool isRunning) { _isRunning = isRunning; }
    DESCRIBED(FilmStripScroller, _speedY, StartRun)

private:
    void OnCreated() override;
    void OnFrame() override;
    engine::Ref<engine::RawImage> _raw;
    engine::Rect _uv;
    bool _isRunning = false;
};

}  // namespace game::vellotap
