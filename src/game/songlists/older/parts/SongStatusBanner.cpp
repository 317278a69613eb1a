#include "game/songlists/older/parts/SongStatusBanner.h"

#include "engine/ui/Label.h"
#include "game/ui/LocalizationData.h"

namespace game {

void SongStatusBanner::Show(const std::string& status) {
    const bool isShown = status == "NEW" || status == "HOT";
    Owner().SetActive(isShown);
    if (!isShown) return;
    label->text = LocalizationData::Get(status);
    label->color = status == "NEW" ? newName : hotName;
}

}  // namespace game
