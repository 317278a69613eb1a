#pragma once
#include <deque>
#include "engine/scene/Component.h"
#include "game/kit/container/Injected.h"

namespace game {

// Makes the coin counter from its template, while the coin feature is on.
class CoinTopWidgetAdapter : public engine::Component, public Injected<CoinTopWidgetAdapter> {
public:
    engine::Ref<engine::Entity> _widgetParent;
    void Construct(Container& resolver) { resolver_ = &resolver; }
    DESCRIBED(CoinTopWidgetAdapter, _widgetParent)

private:
    void OnCreated() override;
    Container* resolver_ = nullptr;
};

}  // namespace game
