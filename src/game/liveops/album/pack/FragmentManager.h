#pragma once
#include "game/kit/signals/SubscriptionBag.h"
#include "game/liveops/album/tables/ArtistCollectionTables.h"

namespace game {

class IArtistCollectionManager;
class SignalBus;
struct OnRewardArtistFragment;

// Turns the fragments of the pack into those of artists when the player asks for it, and has the pack shown.
class FragmentManager : public engine::Object {
public:
    FragmentManager(IArtistCollectionManager& artistCollectionDataManager, SignalBus& signalBus);
    void Dispose() { subscription_.Dispose(); }

    // An entry for each artist, in the order of the draw, with the number of fragments.
    static std::vector<ArtistFragmentConfig> NormalizeArtistConfigList(
        const std::vector<ArtistFragmentConfig>& artistFragmentConfigs);

private:
    void RewardFragment(const OnRewardArtistFragment& data);

    IArtistCollectionManager& _artistCollectionDataManager;
    SignalBus& _signalBus;
    Subscription subscription_;
};

}  // namespace game
