#include "game/liveops/album/entry/CollectionButton.h"

#include "engine/draw/Sprite.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Button.h"
#include "game/assets/smart/AssetReferenceExtensions.h"
#include "game/config/features/EventFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/album/FakeArtistCollectionManager.h"
#include "game/liveops/album/entry/AlbumQuiet.h"
#include "game/liveops/album/tables/ArtistCollectionSignals.h"
#include "game/liveops/events/QuietScreen.h"
#include "game/player/GlobalService.h"
#include "game/ui/LocalizationData.h"

namespace game {

// A popup that is only being made counts too: the fragments would fly over it.
bool CollectionButton::CanNotPlayEffect() { return IsViewShown() || !QuietScreen::IsQuiet(); }

void CollectionButton::OnCreated() {
    const auto& feature = Singleton::FeatureConfig().ArtistCollection;
    if (!feature.IsEnabled()) return;
    if (!_analytic && _manager) _analytic.emplace(_manager);
    if (!_collectionButton) _collectionButton = Owner().Get<engine::Button>();
    if (!_lockButton && _lockObject) _lockButton = _lockObject->GetBelow<engine::Button>(engine::Inactive::Include);
    if (_collectionButton) _collectionButton->clicked += {this, &CollectionButton::OnClickWhenEnable};
}

void CollectionButton::OnEnabled() {
    // An account may bring the songs that open it.
    for (const MessageBusType type : {MessageBusType::PlayerDataSyncFinished, MessageBusType::LanguageChanged})
        messages_.Add(type, {*this, [this](const Message&) { Start(Refresh()); }});
    // The floating pack opens the same fragments.
    messages_.Add(MessageBusType::OnPopupClose, {*this, [this](const Message&) { UpdateRedDot(); }});
    Start(Refresh());
}

void CollectionButton::OnDisabled() {
    messages_.Clear();
    isOpen_ = false;
    UpdateRedDot();
}

void CollectionButton::OnDestroyed() {
    if (_analytic) _analytic->Dispose();
}

engine::Routine CollectionButton::Refresh() {
    if (!Singleton::FeatureConfig().ArtistCollection.IsEnabled()) co_return Owner().SetActive(false);
    if (!_manager || dynamic_cast<FakeArtistCollectionManager*>(_manager))
        _manager = _resolver->TryResolve<IArtistCollectionManager>();
    if (!_manager) co_return LogV2::LogWarning("[CollectionButton] There is no IArtistCollectionManager");
    const bool wasOpen = std::exchange(isOpen_, _manager->IsInitialized() && _manager->IsEnable());
    SetLock(!isOpen_);
    SetButtonIsEnable(isOpen_);
    if (isOpen_ && !wasOpen) co_await TryPlayBlindBoxEffect();  // once each time that it is shown
}

void CollectionButton::SetLock(bool isLock) const {
    if (_lockObject) _lockObject->SetActive(isLock);
    if (_lockButton) _lockButton->SetInteractable(isLock);
    if (!isLock || !_toolTipText) return;
    const int left =
        Singleton::FeatureConfig().ArtistCollection.Config().BeginSongStart - GlobalService::CountSongStart();
    _toolTipText->text = LocalizationData::Fill(left == 1 ? "album.locked.one" : "album.locked", {{"{0}", left}});
}

void CollectionButton::SetButtonIsEnable(bool isActive) const {
    UpdateRedDot();
    if (_collectionButton) _collectionButton->SetEnabled(isActive);
    if (!isActive) return;
    if (_lockObject) _lockObject->SetActive(false);
    if (_collectionButton) _collectionButton->SetInteractable(true);
}

void CollectionButton::UpdateRedDot() const {
    if (_redDot) _redDot->SetActive(isOpen_ && _manager->ArtistFragment() > 0);
}

void CollectionButton::OnClickWhenEnable() {
    CheckRevealPopup();
    UpdateRedDot();
    if (_analytic) _analytic->LogStickerIconClick();
}

void CollectionButton::CheckRevealPopup() const {
    LogV2::Log("Check reveal popup: " + std::to_string(_manager->ArtistFragment()));
    if (_manager->ArtistFragment() > 0 && _manager->IsEnable()) _signalBus->Fire(OnRewardArtistFragment());
}

engine::Routine CollectionButton::TryPlayBlindBoxEffect() {
    if (!_manager->IsAnnouncePopupShown()) co_return;
    co_await engine::Seconds(1);
    while (CanNotPlayEffect()) {
        for (int i = 0; i < 5; ++i) co_await engine::NextFrame();
    }
    if (_manager->ArtistFragment() < 1) co_return;
    const engine::Canvas* canvas = engine::Canvas::Of(Owner());
    const engine::Vec2 place = canvas->ToScreen(engine::RectBox::Need(Owner()).WorldCenter());
    const auto picture = co_await AssetReferenceExtensions::SmartLoad<engine::Sprite>(_blindBoxEffectTexture);
    _signalBus->Fire(OnPlayCollectionRewardEffect{{place, 0}, picture});
}

}  // namespace game
