#include "game/liveops/album/entry/CollectionResultCanvas.h"

#include "engine/base/text/Format.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/album/IArtistCollectionManager.h"
#include "game/liveops/album/entry/AlbumQuiet.h"
#include "game/liveops/album/tables/ArtistCollectionSignals.h"

namespace game {

void CollectionResultCanvas::OnEnabled() {
    _collectionIconRect->Owner().SetActive(false);
    if (_manager) Start(CheckCanShowEffect());
}

engine::Routine CollectionResultCanvas::CheckCanShowEffect() {
    co_await engine::Seconds(1);
    while (IsViewShown()) {
        for (int i = 0; i < 5; ++i) co_await engine::NextFrame();
    }
    if (_manager->IngameArtistFragment() > 0) Start(PlayCollectEffect());
    _manager->SetIngameArtistFragment(0);
    if (_fragmentCountText) _fragmentCountText->text = engine::Format("{0}", _manager->ArtistFragment());
}

engine::Routine CollectionResultCanvas::PlayCollectEffect() {
    constexpr double kSlide = 0.5;  // seconds
    engine::Entity& icon = _collectionIconRect->Owner();
    icon.SetPosition(_hidePos->Owner().Position());
    icon.SetActive(true);
    engine::MoveTo(icon, _showPos->Owner().Position(), kSlide).SetEase(engine::Ease::OutBounce);
    co_await engine::Seconds(kSlide);
    const engine::Vec2 place = engine::Canvas::Of(icon)->ToScreen(_collectionIconRect->WorldCenter());
    _signalBus->Fire(OnPlayCollectionRewardEffect{{place, 0}, _blindBoxIcon});
    co_await engine::Seconds(2);
    engine::MoveTo(icon, _hidePos->Owner().Position(), kSlide).SetEase(engine::Ease::InQuad).OnComplete([&icon] {
        icon.SetActive(false);
    });
}

}  // namespace game
