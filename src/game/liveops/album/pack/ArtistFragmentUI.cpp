/*
 * Shows a picture and a count in whichever widgets are set, and skips the others.
 * UpdateProgressSlider works out completeness once and uses it for mark, text and bar colour, then
 * hands the fraction to UpdateProgressBar.
 */
#include "game/liveops/album/pack/ArtistFragmentUI.h"

#include "engine/base/text/Format.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Entity.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Style.h"
#include "engine/ui/widgets/ProgressBar.h"
#include "game/kit/logging/LogV2.h"
#include "game/liveops/album/IArtistCollectionManager.h"
#include "game/liveops/album/book/ArtistSticker.h"

namespace game {

// Needs SetManager to have been called, as the manager is used without a test. A loading error is
// not caught here and leaves the picture as it was.
engine::Routine ArtistFragmentUI::LoadFragmentImage(std::string artistId) {
    LogV2::Log("SetFragmentImage: " + artistId);
    SetFragmentImage(co_await _manager->GetArtistStickerSprite(artistId));
}

void ArtistFragmentUI::SetFragmentImage(engine::Ref<engine::Sprite> sprite) const {
    if (_artistImage) ShowPicture(*_artistImage, std::move(sprite));
}

void ArtistFragmentUI::UpdateProgressSlider(float value, float maxValue) const {
    // A maximum of 0 never counts as complete and, below, gives an empty bar instead of a division
    // by zero. 3 of 5 fills 0.6 in the text colour; 5 of 5 is gold.
    const bool isComplete = maxValue > 0 && value >= maxValue;
    const engine::Color color = engine::TheStyle().GetColor(isComplete ? "gold" : "text");
    if (_completeMark) _completeMark->SetActive(isComplete);
    if (_progressText) {
        _progressText->text = engine::Format("{0}/{1}", value, maxValue);
        _progressText->color = color;
    }
    if (_progressBar && _progressBar->fill) {
        if (auto* fill = _progressBar->fill->Owner().Get<engine::Image>()) fill->color = color;
    }
    UpdateProgressBar(maxValue > 0 ? value / maxValue : 0);
}

void ArtistFragmentUI::UpdateProgressBar(float value) const {
    // 7 of 5 would be 1.4 and is cut to a full bar, while the text still reads 7/5.
    if (_progressBar) _progressBar->Set(std::clamp(value, 0.0f, 1.0f));
}

void ArtistFragmentUI::UpdateNumberText(int value) const {
    if (_numberText) _numberText->SetNumber(value);
}

}  // namespace game
