#include "engine/ui/Image.h"
#include "game/liveops/party/PartyListener.h"
#include "game/ui/images/ImageFactory.h"

namespace game {

// While a party has a picture for the result screen, the image beside this shows it.
class PartyResultBackground : public engine::Component {
public:
    DESCRIBED(PartyResultBackground)

private:
    void OnCreated() override { Show(); }

    engine::Task<> Show() {
        const auto feature = PartyListener::CurrentResultFeature();
        if (!feature || feature->backgroundUrl.empty()) co_return;
        if (const auto picture = co_await ImageFactory::Load(feature->backgroundUrl))
            Owner().Get<engine::Image>()->sprite = picture;
    }
};

}  // namespace game
