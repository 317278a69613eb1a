#include "game/ui/parts/RewardCell.h"

#include "engine/base/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace game {

void RewardCell::Show(engine::Ref<engine::Sprite> picture, std::int64_t number) {
    icon->sprite = picture;
    amount->text = number == 0 ? "" : engine::FormatNumber(number, "N0");
}

void RewardCell::SetState(RewardCellState state) {
    const float alpha = state == RewardCellState::Open ? 1 : 0.5f;
    icon->SetAlpha(alpha);
    amount->SetAlpha(alpha);
    lock->SetActive(state == RewardCellState::Locked);
    tick->SetActive(state == RewardCellState::Claimed);
}

}  // namespace game
