#include "engine/motion/Sequence.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/widgets/Button.h"
#include "game/kit/locks/EventSystemController.h"
#include "game/player/level/badge/PlayerLevelGroupView.h"
#include "game/ui/views/SVView.h"

namespace game {

using namespace engine;

// Celebrates a new level over the whole screen: its own badge fills, and the profile card flies back to the small one.
// Its data is a LevelUpPopupData, and it closes by itself.
class LevelUpPopup : public SVView {
public:
    Ref<Button> _skipButton;
    Ref<PlayerLevelGroupView> _levelGroupView;
    Ref<Entity> _profileView;
    float _restSeconds = 0.5f;  // between the end of the bar and the flight

    void OnSet(const Any& given) override {
        flight_.Kill();
        isSkipped_ = false;
        if (!originalProfilePosition_) originalProfilePosition_ = _profileView->LocalPosition();
        _profileView->SetLocalPosition(*originalProfilePosition_);
        _profileView->SetLocalScale(Vec3(1));
        _skipButton->Owner().SetActive(true);
        popupData_ = given.Or(LevelUpPopupData());
        _levelGroupView->SetProgressAnimationData(popupData_.LevelUpTweenData);
    }
    void OnAfterShow() override {
        SVView::OnAfterShow();
        if (popupData_.LevelUpTweenData.empty()) OnClose();
        else if (!isSkipped_) _levelGroupView->PlayExpGainParticle(popupData_.ExpParticleStartPosition);
    }
    // Whoever closes it, the small badge gets its card back.
    void OnClose() override {
        flight_.Kill();
        EventSystemController::Instance().RemoveEventSystemLocker(*this);
        const auto done = std::exchange(popupData_, {}).OnCloseSequenceComplete;
        SVView::OnClose();
        if (done) done();
    }
    void OnKeyBack() override { Skip(); }
    DESCRIBED(LevelUpPopup, _skipButton, _levelGroupView, _profileView, _restSeconds)

protected:
    void OnCreated() override {
        SVView::OnCreated();
        _skipButton->clicked += {this, &LevelUpPopup::Skip};
        _levelGroupView->OnSequenceComplete += {this, &LevelUpPopup::FlyBack};
    }

private:
    static constexpr double kFlight = 0.5;  // seconds

    void Skip() {
        isSkipped_ = true;
        _levelGroupView->PlayProgressTween().Complete();
    }
    void FlyBack() {
        EventSystemController::Instance().AddEventSystemLocker(*this);
        const Vec3 badge = Canvas::Of(Owner())->ToWorld(Vec2(popupData_.ProfileScreenPosition));
        Sequence flight;
        flight.Wait(isSkipped_ ? std::min<double>(_restSeconds, kFlight) : _restSeconds)
            .Call({*this, [this] { _skipButton->Owner().SetActive(false); }})
            .Append(MoveTo(*_profileView, badge, kFlight).SetEase(Ease::InSine))
            .Join(ScaleTo(*_profileView, 0.0f, kFlight).SetEase(Ease::Linear));
        flight_ = flight.SetTarget(*this).OnComplete({this, &LevelUpPopup::OnClose});
    }

    LevelUpPopupData popupData_;
    std::optional<Vec3> originalProfilePosition_;
    Tween flight_;
    bool isSkipped_ = false;
};

}  // namespace game
