#include "game/home/widgets/loading/DownloadAnim.h"

#include "engine/ui/widgets/ProgressBar.h"

namespace game {

void DownloadAnim::SetCurrentPercent() {
    if (!progressBar) return;
    Owner().SetLocalPosition({pointStart + progressBar->Value() * (lengh - pointStart), Owner().LocalPosition().y, 0});
}

}  // namespace game
