#pragma once

namespace engine {
class ProgressBar;
}  // namespace engine

namespace game {

// A marker that travels along a progress bar.
class DownloadAnim : public engine::Component {
public:
    float pointStart = 0, lengh = 0;  // its x at none and at all
    engine::Ref<engine::ProgressBar> progressBar;

    void SetCurrentPercent();
    DESCRIBED(DownloadAnim, pointStart, lengh, progressBar, SetCurrentPercent)
};

}  // namespace game
