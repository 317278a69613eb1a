#pragma once

namespace engine {
class Button;
}  // namespace engine

namespace game {

// The base of an event's banner in the home list. A tap that comes while a popup opens was meant for another row, which
// the list has moved since: it does nothing.
class EventBannerItem : public engine::Component {
public:
    engine::Ref<engine::Button> _button;

    virtual void OnButtonClicked() {}
    virtual bool HasPrize() const { return false; }  // to be claimed: the row stands still on it
    DESCRIBED(EventBannerItem, _button)

protected:
    void OnCreated() override;  // overrides must call the base class
    void OnClick();
};

}  // namespace game
