/*
 * Declares the reward panel of an album page. SetData comes first and SetBookId second, since the
 * latter uses the stored bus and manager at once; a page repeats both when it is given another
 * set.
 */
#pragma once
#include "game/assets/smart/AssetReference.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/signals/SubscriptionBag.h"
#include "game/liveops/album/ArtistCollectionAnalytic.h"
#include "game/liveops/album/book/ArtistSticker.h"

namespace engine {
class Button;
class Image;
class Label;
class ProgressBar;
class Sprite;
}  // namespace engine

namespace game {

class IArtistCollectionManager;
class SignalBus;

// What a full page pays, how far the player is, and the button that fetches it.
class CollectionRewardUI : public engine::Component {
public:
    struct ClaimSound {
        AssetReference clip;
        float volume = 1;
        DESCRIBED(ClaimSound, clip, volume)
    };
    engine::Ref<engine::Image> _rewardIconImage;
    engine::Ref<engine::Label> _rewardQuantity, _progressText;
    engine::Ref<engine::ProgressBar> _progressSlider;
    engine::Ref<engine::Button> _claimButton;
    // Looked up by item id; GetRewardIcon gives null for an id without an entry.
    std::map<std::string, engine::Ref<engine::Sprite>> _rewardIcons;
    // The first list follows whether the set is complete, the second whether its reward has been
    // claimed too.
    std::vector<ActiveWhen> _activeWhenCompleteObjs, _activeWhenClaimObjs;
    // Played from first to last, each started once its clip is loaded.
    std::vector<ClaimSound> _claimSoundDic;

    void SetData(IArtistCollectionManager* manager, SignalBus* signalBus);
    void SetManagerAndSignalBus(IArtistCollectionManager* manager, SignalBus* signalBus) {
        SetData(manager, signalBus);
    }
    void SetBookId(const std::string& collectionSetId);
    const std::string& GetCollectionSetId() const { return _collectionSetId; }
    engine::Ref<engine::Sprite> GetRewardIcon(const std::string& itemName) const;
    DESCRIBED(CollectionRewardUI, _rewardIconImage, _rewardQuantity, _progressText, _progressSlider, _claimButton,
              _rewardIcons, _activeWhenCompleteObjs, _activeWhenClaimObjs, _claimSoundDic)

private:
    void OnDestroyed() override;
    void OnArtistChanged(const std::string& artistId);
    void UpdateReward();
    void UpdateClaimButton();
    void OnClaimClicked();
    engine::Routine PlayClaimSounds();

    IArtistCollectionManager* _manager = nullptr;
    SignalBus* _signalBus = nullptr;
    // Empty until the first SetData, as it needs a manager to be built.
    std::optional<ArtistCollectionAnalytic> _analytic;
    std::string _collectionSetId;
    // Renewed by each SetBookId and ended in OnDestroyed; disabling the panel does not end them.
    SubscriptionBag subscriptions_;
    MessageSubscriptions messages_;
};

}  // namespace game
