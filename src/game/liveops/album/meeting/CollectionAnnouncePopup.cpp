// The first meeting with the album: its announcement, and the page that explains it.
#include "engine/motion/TweenValue.h"
#include "engine/sound/Clip.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectBox.h"
#include "engine/ui/widgets/Button.h"
#include "game/assets/smart/SmartAddressable.h"
#include "game/audio/AudioEffectManager.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/album/ArtistCollectionAnalytic.h"
#include "game/liveops/album/IArtistCollectionManager.h"
#include "game/liveops/album/entry/CollectionPopupData.h"
#include "game/liveops/album/tables/ArtistCollectionSignals.h"
#include "game/ui/views/SVView.h"

namespace game {

// Announces the album after the song that opens it, and gives the first pack. Its button begins the tour to it.
class CollectionAnnouncePopup : public SVView {
public:
    engine::Ref<engine::Button> _closeButton, _laterButton;
    engine::Ref<engine::RectBox> _iconRect;
    engine::Ref<engine::CanvasGroup> _mainCanvasGroup;

    // A payload of another type is logged and leaves _manager as it was; while that is still null,
    // both buttons and the back key do nothing.
    void OnSet(const engine::Any& given) override {
        SVView::OnSet(given);
        const auto* data = given.Find<CollectionGeneralPopupData>();
        if (!data) return LogV2::LogError("CollectionAnnouncePopup data is null");
        _manager = data->Manager;
        _signalBus = data->SignalBus;
        // Made once and kept when the view is set again, so one OnDestroyed disposes of it.
        if (!_analytic) _analytic.emplace(_manager);
        // GivePackAndClose leaves the group at alpha 0 and isClosed_ true, so a view that is set
        // again needs both put back, or it would stay invisible and deaf to its buttons.
        _mainCanvasGroup->alpha = 1;
        isClosed_ = false;
        PlayShowAnimation();
    }
    void OnKeyBack() override { OnLater(); }
    DESCRIBED(CollectionAnnouncePopup, _closeButton, _laterButton, _iconRect, _mainCanvasGroup)

protected:
    void OnCreated() override {
        SVView::OnCreated();
        _closeButton->clicked += {this, &CollectionAnnouncePopup::OnClosePopup};
        _laterButton->clicked += {this, &CollectionAnnouncePopup::OnLater};
    }
    void OnDestroyed() override {
        SVView::OnDestroyed();
        if (_analytic) _analytic->Dispose();
    }

private:
    void PlayShowAnimation() {
        _analytic->LogStickerFeaturePuShow();
        PlayFeatureSound();
        engine::Entity& icon = _iconRect->Owner();
        // A tween left from an earlier showing would pull at the same scale as the new one.
        engine::TheTweens().Kill(icon);
        engine::ScaleTo(icon, 1.0f, 0.5).From(engine::Vec3(0)).SetEase(engine::Ease::OutBack);
    }
    // Static, and so without a hold on the popup: the clip may arrive after the popup has gone. A
    // clip that comes back null means silence.
    static engine::Task<> PlayFeatureSound() {
        const auto clip =
            co_await SmartAddressable::LoadAsset<engine::Clip>(std::string("ArtistCollection/NewFeatureSound"));
        if (clip) AudioEffectManager::Instance().PlaySoundOneShot(clip, 1, 1);
    }

    void OnClosePopup() {
        // The manager is tested first, so a tap without one does not use up the single close.
        // After that isClosed_ lets through only the first of the two buttons and the back key.
        if (!_manager || std::exchange(isClosed_, true)) return;
        LogV2::Log(std::string("OnClosePopup: ") + (_manager->IsTutorialDone() ? "True" : "False"));
        // This signal is the one thing that sets this button apart from OnLater, which gives the
        // same pack and closes in silence.
        _signalBus->Fire(OnCollectionAnnouncePopupClose());
        GivePackAndClose();
    }
    void OnLater() {
        if (_manager && !std::exchange(isClosed_, true)) GivePackAndClose();
    }
    void GivePackAndClose() {
        _manager->SetIsAnnouncePopupShown(true);
        // Only a count of 0 is raised to 1. A player who already has 3 fragments keeps 3, so
        // showing the popup again adds nothing.
        if (_manager->ArtistFragment() == 0) _manager->SetArtistFragment(1);
        _mainCanvasGroup->alpha = 0;
        OnClose();
    }

    IArtistCollectionManager* _manager = nullptr;
    game::SignalBus* _signalBus = nullptr;
    std::optional<ArtistCollectionAnalytic> _analytic;
    bool isClosed_ = false;
};

}  // namespace game
