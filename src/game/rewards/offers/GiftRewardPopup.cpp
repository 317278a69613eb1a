#include "game/rewards/offers/GiftRewardPopup.h"

#include "game/rewards/items/GlobalItemRewardSongItem.h"
#include "game/rewards/offers/PlayOfferPopup.h"

namespace game {

// Shows the song that coming back, or a finished mission, has given.
class GiftRewardPopup : public PlayOfferPopup {
public:
    engine::Ref<GlobalItemRewardSongItem> prize;

    void OnSet(const engine::Any& given) override {
        const GiftRewardPopupModel model = given.Or(GiftRewardPopupModel());
        onPlay_ = model.onPlay;
        prize->Show(model.song);
    }
    DESCRIBED(GiftRewardPopup, prize)
};

}  // namespace game
