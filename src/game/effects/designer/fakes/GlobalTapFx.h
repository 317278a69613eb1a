#pragma once
#include "engine/input/Touch.h"

namespace engine {
class Label;
class RectBox;
}  // namespace engine

namespace game {

// Draws an effect under every finger, and another one where it leaves. It stands in a canvas.
class GlobalTapFx : public engine::Component {
public:
    engine::Ref<engine::RectBox> startObjectPrefab, releaseObjectPrefab;  // they pulse with a TransformOverDuration
    float startDuration = 0.2f, releaseDuration = 0.35f;
    engine::Ref<engine::Label> debugText;
    DESCRIBED(GlobalTapFx, startObjectPrefab, releaseObjectPrefab, startDuration, releaseDuration, debugText)

private:
    struct TapData {
        engine::Ref<engine::Entity> effect;
        double startTime = 0;
    };
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDisabled() override;
    void ProcessTapBegan(const engine::Touch& touch);
    void ProcessTapEndedOrCanceled(const engine::Touch& touch);
    engine::Entity& Spawn(const engine::RectBox& prefab, std::string name, engine::Vec2 onScreen) const;
    void SetFxPosition(engine::Entity& effect, engine::Vec2 onScreen) const;
    void DestroyCurrentFxInstance(int finger);
    void UpdateDebugText() const;

    engine::Ref<engine::Entity> parentCanvas;
    std::map<int, TapData> activeTaps;
};

}  // namespace game
