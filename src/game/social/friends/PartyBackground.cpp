#include "engine/ui/Image.h"
#include "game/liveops/party/PartyListener.h"
#include "game/social/SocialHelpers.h"
#include "game/ui/images/ImageFactory.h"

namespace game {

// Gives the image beside it the background of a party, if there is one that need not be waited for.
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
