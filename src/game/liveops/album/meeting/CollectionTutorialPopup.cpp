/*
 * Plays the explanation as one timed sequence and records that the tutorial was seen when the page
 * closes. OnCreated notes the scale of each piece, OnEnableFS starts the sequence from zero scale,
 * and OnAllShown unlocks the close button at its end. OnSet only brings the manager and the signal
 * bus, which the animation does not need but OnClose does. Closing sets the tutorial flag and then
 * fires the signal.
 */
#include "engine/motion/Sequence.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/widgets/Button.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/album/AlbumSound.h"
#include "game/liveops/album/ArtistCollectionAnalytic.h"
#include "game/liveops/album/IArtistCollectionManager.h"
#include "game/liveops/album/entry/CollectionPopupData.h"
#include "game/liveops/album/tables/ArtistCollectionSignals.h"
#include "game/ui/views/SVView.h"

namespace game {

// How the album fills, in pieces that pop in one after the other.
class CollectionTutorialPopup : public SVView {
public:
    AssetReference _audioClipRef;
    engine::Ref<engine::Button> _btnClose;
    std::vector<engine::Ref<engine::Entity>> _animationObjects;
    engine::Ref<engine::Entity> _zone3Background;
    engine::Ref<engine::Label> _tapToContinue;

    void OnSet(const engine::Any& given) override {
        SVView::OnSet(given);
        const auto* data = given.Find<CollectionGeneralPopupData>();
        if (!data) return;
        _manager = data->Manager;
        _signalBus = data->SignalBus;
        if (!_analytic) _analytic.emplace(_manager);
        _analytic->LogStickerTutPU();
    }
    void OnEnableFS() override {
        SVView::OnEnableFS();
        PlayAnimation();
    }
    // The flag is set before the signal goes out, so a listener that asks the manager about the
    // tutorial finds it done. Without a manager the page still closes, but nothing is recorded or
    // fired.
    void OnClose() override {
        SVView::OnClose();
        if (!_manager) return;
        _manager->SetIsTutorialDone(true);
        _signalBus->Fire(OnTutorialPopupClose());
    }
    DESCRIBED(CollectionTutorialPopup, _audioClipRef, _btnClose, _animationObjects, _zone3Background, _tapToContinue)

protected:
    void OnCreated() override {
        SVView::OnCreated();
        // The member pointer names the base method, but the call is virtual, so the OnClose of
        // this class runs.
        _btnClose->clicked += {static_cast<SVView*>(this), &SVView::OnClose};
        // Read now, because PlayAnimation sets the scales to zero and could not find them again. A
        // missing piece gets a zero entry, which keeps both lists on the same index.
        for (const auto& piece : _animationObjects)
            _originalScales.push_back(piece ? piece->LocalScale() : engine::Vec3(0));
    }
    void OnDestroyed() override {
        SVView::OnDestroyed();
        if (_analytic) _analytic->Dispose();
    }

private:
    void PlayAnimation() {
        constexpr double kBetween = 0.2, kPop = 0.5;  // seconds
        // Leaves before the button is locked, so a page with no pieces or no label can be closed
        // at once.
        if (_animationObjects.empty() || !_tapToContinue) return;
        LogV2::Log("Collection tutorial Play Animation");
        // A page that is enabled again starts over; the earlier run must not go on scaling the
        // same pieces.
        sequence_.Kill();
        // Locked until OnAllShown, so the page cannot be tapped away halfway through.
        _btnClose->SetInteractable(false);
        if (_zone3Background) _zone3Background->SetActive(false);
        _tapToContinue->SetAlpha(0);
        engine::Sequence sequence;
        double at = 0;
        // The time moves on in the loop header, so a missing piece is skipped but its 0.2 seconds
        // still pass.
        for (std::size_t i = 0; i < _animationObjects.size(); ++i, at += kBetween) {
            const engine::Ref<engine::Entity>& piece = _animationObjects[i];
            if (!piece) continue;
            piece->SetLocalScale(engine::Vec3(0));
            sequence.Insert(at, engine::ScaleTo(*piece, _originalScales[i], kPop).SetEase(engine::Ease::OutCubic));
            sequence.CallAt(at, {this, &CollectionTutorialPopup::PlayAudio});
        }
        // The label starts to fade in as the last piece ends its pop. With three pieces at 0, 0.2
        // and 0.4, at ends as 0.6, and 0.6 - 0.2 + 0.5 gives 0.9 seconds; the button unlocks after
        // the fade, at 1.2.
        sequence.Insert(at - kBetween + kPop, engine::FadeTo(*_tapToContinue, 1, 0.3));
        sequence_ = sequence.OnComplete({this, &CollectionTutorialPopup::OnAllShown}).SetLife(*this);
    }
    void OnAllShown() {
        _btnClose->SetInteractable(true);
        if (!_zone3Background) return;
        _zone3Background->SetActive(true);
        engine::ScaleTo(*_zone3Background, 1.0f, 0.5).From(engine::Vec3(0.7f)).SetEase(engine::Ease::OutBack);
    }
    void PlayAudio() { PlayWhenLoaded(_audioClipRef); }

    IArtistCollectionManager* _manager = nullptr;
    game::SignalBus* _signalBus = nullptr;
    std::optional<ArtistCollectionAnalytic> _analytic;
    std::vector<engine::Vec3> _originalScales;
    engine::Tween sequence_;
};

}  // namespace game
