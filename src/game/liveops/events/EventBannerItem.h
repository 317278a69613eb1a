#pragma once

namespace engine {
class Button;
}  // namespace engine

namespace game {

// The base of an event's banner in the home list.
class EventBannerItem : public engine::Component {
public:
    engine::Ref<engine::Button> _button;

    virtual void OnButtonClicked() {}
    DESCRIBED(EventBannerItem, _button)

protected:
    void OnCreated() override;  // a class that has this hook, too, calls it
};

}  // namespace game
