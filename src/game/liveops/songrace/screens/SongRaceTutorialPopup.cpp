#include "engine/motion/TweenValue.h"
#include "engine/ui/widgets/Button.h"
#include "game/liveops/songrace/ISongRaceManager.h"
#include "game/liveops/songrace/SongRaceAnalytics.h"
#include "game/ui/views/SVView.h"

namespace game {

// The rules of the race: their parts pop in one after the other.
class SongRaceTutorialPopup : public SVView {
public:
    engine::Ref<engine::Button> _buttonStart;
    std::vector<engine::Ref<engine::Entity>> _animateTargets;

    void OnSet(const engine::Any& data) override {
        if (ISongRaceManager* race = data.Or(SongRacePopupData()).SongRaceManager)
            SongRaceAnalytics(race).LogRaceTutPuShow();
    }
    void OnKeyBack() override { OnClose(); }
    DESCRIBED(SongRaceTutorialPopup, _buttonStart, _animateTargets)

private:
    void OnCreated() override {
        SVView::OnCreated();
        _buttonStart->clicked += {this, &SongRaceTutorialPopup::OnClose};
        for (const auto& target : _animateTargets) _originalScales.push_back(target->LocalScale());
    }
    void OnEnabled() override {
        SVView::OnEnabled();
        Start(PlayAnimation());
    }
    engine::Routine PlayAnimation() {
        constexpr double kApart = 0.2;  // seconds
        for (const auto& target : _animateTargets) target->SetLocalScale(engine::Vec3(0));
        co_await engine::Seconds(kApart);
        for (std::size_t i = 0; i < _animateTargets.size(); ++i) {
            engine::ScaleTo(*_animateTargets[i], _originalScales[i], 0.5).SetEase(engine::Ease::OutBack);
            co_await engine::Seconds(kApart);
        }
    }

    std::vector<engine::Vec3> _originalScales;
};

}  // namespace game
