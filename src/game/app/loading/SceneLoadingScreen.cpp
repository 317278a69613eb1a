/*
 * Shows a fraction from 0 to 1 on the bar and as a rounded percentage in the text: 0.256 becomes
 * 26.
 */
#include "game/app/loading/SceneLoadingScreen.h"

#include "engine/ui/Label.h"
#include "engine/ui/widgets/ProgressBar.h"
#include "game/ui/LocalizationData.h"

namespace game {

void SceneLoadingScreen::UpdateProgress(float fraction) const {
    _slider->Set(fraction);
    _progressText->text =
        LocalizationData::Fill("download.scene", {{"{0}", static_cast<int>(std::lround(fraction * 100))}});
}

}  // namespace game
