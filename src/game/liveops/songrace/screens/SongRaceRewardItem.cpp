#include "game/liveops/songrace/screens/SongRaceRewardItem.h"

#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/liveops/songrace/screens/SongRaceRewardIcons.h"
#include "game/ui/text/MoveTextBox.h"

namespace game {

void SongRaceRewardItem::SetData(engine::Ref<engine::Sprite> icon, std::string amountText,
                                 const std::string& name) const {
    if (_iconImage) {
        _iconImage->sprite = icon;
        _iconImage->SetEnabled(icon != nullptr);
    }
    if (_amountText) _amountText->text = std::move(amountText);
    if (_nameText) _nameText->SetText(name);
}

void SongRaceRewardItem::ApplyRewardConfig(const SongRaceRewardConfig& config, const SongRaceRewardIcons& icons) const {
    const std::vector<SongRacePrize> prizes = icons.PrizesOf(config);
    const SongRacePrize best = prizes.empty() ? SongRacePrize() : prizes.front();
    SetData(best.icon, best.amount, best.name);
}

}  // namespace game
