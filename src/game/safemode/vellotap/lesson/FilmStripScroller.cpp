/*
 * Runs the strip by shifting the part of a repeating texture that the image shows.
 */
#include "game/safemode/vellotap/lesson/FilmStripScroller.h"

#include "engine/time/Clock.h"

namespace game::vellotap {

void FilmStripScroller::OnCreated() {
    _raw = Owner().Get<engine::RawImage>();
    _uv = _raw->part;
    _raw->texture->SetRepeats(true);
    // A box 300 high with a texture 100 high shows 3 repeats, so the picture is not stretched.
    _uv.height = _raw->Box().Height() / static_cast<float>(_raw->texture->Height());
    _raw->part = _uv;
}
void FilmStripScroller::OnFrame() {
    if (!_isRunning) return;
    _uv.y = std::fmod(_uv.y + engine::TheClock().delta * _speedY, 1.0f);
    _raw->part = _uv;
}

}  // namespace game::vellotap
