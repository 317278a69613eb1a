#include "game/liveops/album/play/FragmentIngameUI.h"

#include "engine/motion/TweenValue.h"
#include "engine/ui/Label.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/composition/SceneSignals.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/album/IArtistCollectionManager.h"
#include "game/liveops/album/tables/ArtistCollectionSignals.h"

namespace game {

void FragmentIngameUI::OnFirstFrame() {
    if (!_manager || !_manager->IsInitialized() || !_manager->IsEnable()) return Owner().SetActive(false);
    SubscribeEvents();
    _targetTransform->Owner().SetLocalPosition(_hidePos->Owner().LocalPosition());
    _targetTransform->Owner().SetActive(false);
}

void FragmentIngameUI::SubscribeEvents() {
    using Hit = OnArtistCollectionFragmentHitSignal;
    subscriptions_.Add(_signalBus->Subscribe<Hit>({this, &FragmentIngameUI::OnFragmentHit}))
        .Add(_signalBus->Subscribe<GamePlayStartSignal>({this, &FragmentIngameUI::OnGameStart}));
}

// Between two rounds the panel would stand in the title of what is asked there.
void FragmentIngameUI::OnFrame() {
    const auto* play = GamePlayCore::GetInstance(false);
    if (hasStarted_) _targetTransform->Owner().SetActive(play && play->isPlaying);
}

void FragmentIngameUI::OnGameStart(const GamePlayStartSignal&) {
    hasStarted_ = true;
    _targetTransform->Owner().SetActive(true);
    engine::MoveLocalTo(_targetTransform->Owner(), _showPos->Owner().LocalPosition(), 0.5)
        .SetEase(engine::Ease::OutSine);
}

// The pack is saved with each of them, so a play that ends early loses none.
void FragmentIngameUI::AddFragment() {
    _manager->SetArtistFragment(_manager->ArtistFragment() + 1);
    _manager->SetIngameArtistFragment(_manager->IngameArtistFragment() + 1);
    if (!_fragmentText) return;
    _fragmentText->SetNumber(_manager->IngameArtistFragment());
    engine::TheTweens().Kill(_fragmentText->Owner(), true);
    engine::PunchScale(_fragmentText->Owner(), engine::Vec3(0.3f), 0.3, 3);
}

}  // namespace game
