#include "game/player/level/RewardItems.h"
#include "game/ui/images/LoadWebImage.h"
#include "game/ui/text/MoveTextBox.h"

namespace game {

using namespace engine;

// A song on the level journey.
class SongRewardItemView : public RewardItemView {
public:
    Ref<MoveTextBox> _songName;
    Ref<LoadWebImage> _icon;
    void SetData(const RewardItemData& data, const RewardItemIconData& iconData) override {
        _songName->SetText(data.ItemName);
        _icon->UpdateImageURL(iconData.IconURL);
    }
    DESCRIBED(SongRewardItemView, _songName, _icon)
};

}  // namespace game
