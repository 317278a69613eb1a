/*
 * Shows a volume's progress as text and bar one frame after being enabled, and changes nothing if
 * the button view has no data by then.
 */
#include "game/liveops/album/book/CollectionBookProgressBar.h"

#include "engine/base/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/ProgressBar.h"
#include "game/liveops/album/entry/CollectionButtonView.h"

namespace game {

engine::Routine CollectionBookProgressBar::Show() {
    co_await engine::NextFrame();
    const auto data = _buttonView ? _buttonView->Data() : nullptr;
    if (!data) co_return;
    const int complete = data->CompletedArtist(), all = data->MaxArtist();
    if (_progressText) {
        _progressText->text = engine::Format("{0}/{1}", complete, all);
        // 0 of 0 does not count as complete, so it keeps the colour of an unfinished volume.
        _progressText->color = engine::Color::FromHex(all > 0 && complete == all ? "#FFD166" : "#CFC4F7");
    }
    if (_slider) _slider->Set(all > 0 ? static_cast<float>(complete) / static_cast<float>(all) : 0);
}

}  // namespace game
