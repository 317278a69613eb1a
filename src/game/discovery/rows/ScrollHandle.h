#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Image;
class ScrollView;
}  // namespace engine

namespace game {

// The handle of a list: it shows while the list scrolls and for a second after, then fades.
class ScrollHandle : public engine::Component {
public:
    engine::Ref<engine::ScrollView> view;
    engine::Ref<engine::Image> handle;  // moves from the top of its parent to the bottom
    DESCRIBED(ScrollHandle, view, handle)

private:
    void OnCreated() override;
    void OnScrolled(engine::Vec2);
};

}  // namespace game
