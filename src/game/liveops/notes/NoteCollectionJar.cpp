#include "game/liveops/notes/NoteCollectionJar.h"

#include "engine/base/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/ProgressBar.h"
#include "game/config/features/EventFeatures.h"
#include "game/liveops/notes/NoteCollectionService.h"
#include "game/ui/states/VisualState.h"

namespace game {

void NoteCollectionJar::Show(float progress, const NoteCollectionMileStone& mileStone) const {
    constexpr float kEmpty = 0.035f, kFull = 0.675f;  // of the picture
    const float part = std::clamp(progress / static_cast<float>(mileStone.NoteCount), 0.0f, 1.0f);
    if (_notes) _notes->fillAmount = kEmpty + (kFull - kEmpty) * part;
    if (_slider) _slider->Set(part);
}

void NoteCollectionJar::ShowPrize(const NoteCollectionMileStone& mileStone) const {
    if (_reward) _reward->SetState(NoteCollectionService::KindOf(mileStone.RewardData));
}

void NoteCollectionJar::ShowNumber(int progress, const NoteCollectionMileStone& mileStone) const {
    if (_mileStoneProgressText) {
        const int shown = std::min(progress, mileStone.NoteCount);  // what is left over counts for the next one
        _mileStoneProgressText->SetText(engine::Format("{0:N0}/{1:N0}", shown, mileStone.NoteCount));
    }
}

}  // namespace game
