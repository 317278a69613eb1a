#include "engine/base/text/Format.h"
#include "engine/ui/Label.h"
#include "game/player/level/RewardItems.h"

namespace game {

using namespace engine;

// Coins on the level journey.
class CoinRewardItemView : public RewardItemView {
public:
    Ref<Label> _itemText;
    void SetData(const RewardItemData& data, const RewardItemIconData&) override {
        _itemText->SetText(Format("×{0:N0}", data.Amount));
    }
    DESCRIBED(CoinRewardItemView, _itemText)
};

}  // namespace game
