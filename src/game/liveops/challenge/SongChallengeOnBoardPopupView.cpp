#include "game/kit/container/Container.h"
#include "game/kit/container/Injected.h"
#include "game/liveops/challenge/SongChallengeController.h"
#include "game/ui/parts/TimeLeftLabel.h"
#include "game/ui/views/SVView.h"

namespace game {

// Explains the challenge in three steps, and tells how long it has left.
class SongChallengeOnBoardPopupView : public SVView, public Injected<SongChallengeOnBoardPopupView> {
public:
    engine::Ref<TimeLeftLabel> _timerText;

    void Construct(Container* scope) { timer_ = SongChallengeController::In(scope); }
    void OnSet(const engine::Any&) override {
        _timerText->Follow({*this, [this] { return timer_ ? timer_->GetDuration() : engine::TimeSpan(); }});
    }
    void OnKeyBack() override { OnClose(); }
    DESCRIBED(SongChallengeOnBoardPopupView, _timerText)

private:
    const IEventChallengeTimer* timer_ = nullptr;
};

}  // namespace game
