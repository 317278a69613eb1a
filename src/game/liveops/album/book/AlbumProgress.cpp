#include "game/liveops/album/book/AlbumProgress.h"

#include "engine/base/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/ProgressBar.h"
#include "game/liveops/album/IArtistCollectionManager.h"
#include "game/liveops/album/entry/CollectionButtonView.h"

namespace game {

AlbumProgress AlbumProgress::Of(const IArtistCollectionManager& manager) {
    AlbumProgress progress{0, static_cast<int>(manager.ArtistFragmentConfigArray().size())};
    for (const auto& [artist, fragments] : manager.GetAllArtistOwn())
        progress.complete += manager.IsArtistEnough(artist);
    return progress;
}

void CollectionArtistBoard::OnNewArtistComplete() const {
    if (!_artistCollectionDataManager) return;
    const auto [complete, all] = AlbumProgress::Of(*_artistCollectionDataManager);
    if (_progressText)
        _progressText->text = engine::Format("<size=30><color=#FEF89B>{0}</color></size>/{1}", complete, all);
    if (_progressImage)
        _progressImage->fillAmount = all > 0 ? static_cast<float>(complete) / static_cast<float>(all) : 0;
}

engine::Routine CollectionBookProgressBar::Show() {
    co_await engine::NextFrame();
    const auto data = _buttonView ? _buttonView->Data() : nullptr;
    if (!data) co_return;
    const int complete = data->CompletedArtist(), all = data->MaxArtist();
    if (_progressText) {
        _progressText->text = engine::Format("{0}/{1}", complete, all);
        _progressText->color = engine::Color::FromHex(all > 0 && complete == all ? "#FFD166" : "#CFC4F7");
    }
    if (_slider) _slider->Set(all > 0 ? static_cast<float>(complete) / static_cast<float>(all) : 0);
}

}  // namespace game
