#pragma once
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listener.h"

namespace engine {
class Material;
}  // namespace engine

namespace game {

struct ApplyThemeSignal;

// Tints the gloss of the theme and its tiles with the mood's colour. They share their materials, so tiles to come
// have it, too.
class TileGlossMaterialController : public Listener, public Injected<TileGlossMaterialController> {
public:
    engine::Ref<engine::Material> tileGlossMaterial;  // is always tinted

    void Construct(SignalBus* signalBus) { _signalBus = signalBus; }
    DESCRIBED(TileGlossMaterialController, tileGlossMaterial)

private:
    void OnEnabled() override;
    void OnApplyTheme(const ApplyThemeSignal& signal);
    void Collect(const engine::Entity& root);
    void OnMoodColor(const Message& message);

    SignalBus* _signalBus = nullptr;
    std::vector<engine::Ref<engine::Material>> _runtimeMaterials;
};

}  // namespace game
