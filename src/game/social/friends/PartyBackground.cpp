#include "engine/ui/Image.h"
#include "game/kit/bus/MessageBus.h"
#include "game/liveops/party/PartyListener.h"
#include "game/ui/images/ImageFactory.h"

namespace game {

// Shows the background of the running party on the image of the same object, once its picture is on the phone. Without
// a party the image has its own picture.
class PartyBackground : public engine::Component {
public:
    DESCRIBED(PartyBackground)

private:
    void OnCreated() override { own_ = Owner().Get<engine::Image>()->sprite; }
    void OnEnabled() override {
        messages_.Add(MessageBusType::OnPartyStatusChange, {*this, [this](const Message&) { Update(); }});
        Update();
    }
    void OnDisabled() override { messages_.Clear(); }

    void Update() {
        showing_.End();
        showing_ = Start(Show());
    }
    engine::Routine Show() {
        const auto party = PartyListener::CurrentMainMenuFeature();
        const bool isThere = party && PartyListener::IsDataCached(party->backgroundUrl);
        const engine::Ref<engine::Sprite> picture = isThere ? co_await ImageFactory::Load(party->backgroundUrl) : own_;
        Owner().Get<engine::Image>()->sprite = picture ? picture : own_;
    }

    engine::Ref<engine::Sprite> own_;
    engine::Started showing_;
    MessageSubscriptions messages_;
};

}  // namespace game
