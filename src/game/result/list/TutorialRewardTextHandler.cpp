#include "game/player/currency/SongPurchase.h"
#include "game/songlists/list/CellView.h"
#include "game/ui/states/VisualState.h"

namespace game {

// Says whether the first song is a gift, or is to be bought with the coins just earned.
class TutorialRewardTextHandler : public CellView {
public:
    static constexpr int FREE_FRIST_VISUAL_STATE_INDEX = 0, FORCED_FIRST_PURCHASE_VISUAL_STATE_INDEX = 1;
    engine::Ref<VisualState> _visualState;
    DESCRIBED(TutorialRewardTextHandler, _visualState)

protected:
    void OnFirstFrame() override {
        _visualState->SetState(SongPurchase::IsFirstSold() ? FORCED_FIRST_PURCHASE_VISUAL_STATE_INDEX
                                                           : FREE_FRIST_VISUAL_STATE_INDEX);
    }
};

}  // namespace game
