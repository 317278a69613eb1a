#include "engine/ui/Image.h"
#include "game/liveops/party/PartyListener.h"
#include "game/social/SocialHelpers.h"
#include "game/ui/images/ImageFactory.h"

namespace game {

// Shows the background of the running party on the image of the same object, once its picture is on the phone.
class PartyBackground : public engine::Component {
public:
    DESCRIBED(PartyBackground)

private:
    void OnEnabled() override {
        const auto party = PartyListener::CurrentMainMenuFeature();
        if (party && !party->backgroundUrl.empty() && PartyListener::IsDataCached(party->backgroundUrl)) {
            picture_.Show(Owner().Get<engine::Image>(), ImageFactory::Load(party->backgroundUrl));
        }
    }
    LatePicture picture_;
};

}  // namespace game
