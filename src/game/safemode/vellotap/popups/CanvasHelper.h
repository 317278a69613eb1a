#pragma once
#include "engine/base/events/Event.h"
#include "engine/ui/RectBox.h"

namespace game::vellotap {

// Keeps panels clear of what covers the screen's top, and of a banner at its foot. The first one that lives also
// watches the screen and tells of its changes.
class CanvasHelper final : public engine::Component {
public:
    std::vector<engine::Ref<engine::RectBox>> safeAreaTransforms;

    static engine::Event<>& onOrientationChange();
    static engine::Event<>& onResolutionChange();
    static engine::Event<>& onSafeAreChange();
    static bool isLandscape();

    void ApplySafeArea();
    static engine::Rect GetSafeArea();
    static engine::Rect GetSafeAreaEditor();  // of a run on a desktop, with the notch that is pretended
    static void ForceChangeSafeArea();
    static engine::Vec2 GetCanvasSize();
    DESCRIBED(CanvasHelper, safeAreaTransforms, ApplySafeArea)

private:
    struct Watch;
    static Watch& TheWatch();
    static void OrientationChanged();
    static void ResolutionChanged();
    static void SafeAreaChanged(const engine::Rect& safeArea);
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDestroyed() override;
    float _checkTimer = 0;
};

}  // namespace game::vellotap
