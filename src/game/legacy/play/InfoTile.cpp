/*
 * Writes the title as it is, and the score inside a localized text, to the two labels.
 */
#include "game/legacy/play/InfoTile.h"

#include "engine/ui/Label.h"
#include "game/ui/LocalizationData.h"

namespace game {

void InfoTile::Show(const std::string& title, int score) const {
    lbSongTitle->text = title;
    lbHighScore->text = LocalizationData::Fill("olderPlay.best", {{"{score}", score}});
}

}  // namespace game
