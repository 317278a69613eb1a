/*
 * Writes the complete and total counts into a label and an image when the board is enabled or told
 * of a new complete artist.
 */
#include "game/liveops/album/book/CollectionArtistBoard.h"

#include "engine/base/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/liveops/album/book/AlbumProgress.h"

namespace game {

void CollectionArtistBoard::OnNewArtistComplete() const {
    if (!_artistCollectionDataManager) return;
    const auto [complete, all] = AlbumProgress::Of(*_artistCollectionDataManager);
    if (_progressText)
        _progressText->text = engine::Format("<size=30><color=#FEF89B>{0}</color></size>/{1}", complete, all);
    // 3 of 12 fills 0.25; an album without stickers gives 0 instead of dividing by zero.
    if (_progressImage)
        _progressImage->fillAmount = all > 0 ? static_cast<float>(complete) / static_cast<float>(all) : 0;
}

}  // namespace game
