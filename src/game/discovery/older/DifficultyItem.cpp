#include "game/discovery/older/DifficultyItem.h"

#include "engine/ui/Label.h"
#include "game/songlists/difficulty/DifficultyTag.h"
#include "game/ui/states/VisualState.h"

namespace game {

void DifficultyItem::Show() {
    Owner().name = GetTitleFromState(*data_);
    difficultyText->text = DifficultyTag::NameOf(Owner().name);
    state->SetStateWithoutTransition(static_cast<int>(*data_));
}

}  // namespace game
