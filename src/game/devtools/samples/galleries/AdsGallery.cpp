#include "engine/ui/Label.h"
#include "game/ads/mediation/AdsV2.h"

namespace game {

// Sets up the ad networks of the scene samples/gallery-pieces, and says which of them are ready.
class AdsGallery : public engine::Component {
public:
    engine::Ref<AdsV2> core;
    engine::Ref<engine::Label> networks;
    void Show() const { core->Inter_Show(); }
    DESCRIBED(AdsGallery, core, networks, Show)

private:
    void OnFirstFrame() override {
        const AdsQueue queue{"Mockup", "IronSource"};
        AdsV2Config settings;
        settings.checkAdsInterval = 0.1f;
        settings.interQueue = queue;
        for (const std::string& id : queue) settings.adNetworkConfigs.emplace_back().id = id;
        core->InitAdsNetworks(std::move(settings));
    }
    void OnFrame() override {
        std::string text;
        for (const std::string& id : core->GetActiveAdsNetworks())
            text += id + (core->GetAdsNetwork(id)->Inter_HasCached() ? ": ready\n" : ": not ready\n");
        networks->SetText(std::move(text));
    }
};

}  // namespace game
