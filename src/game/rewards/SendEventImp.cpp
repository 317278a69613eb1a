// Impressions of the entries of a list.
#include "engine/ui/RectBox.h"
#include "game/analytics/AnalyticsHelper.h"

namespace game {

// Logs an event when the upper left corner of its box first comes into a viewport.
class SendEventImp : public engine::Component {
public:
    std::string evt, param, val;
    engine::Ref<engine::RectBox> targetRect;     // the viewport
    engine::Ref<engine::Entity> targetReactive;  // once that was off, the next appearance counts again
    bool isInorgFirstFrame = false;              // the first frame in the viewport is passed over

    void setViewPort(engine::Ref<engine::RectBox> viewPort) { targetRect = viewPort; }
    void onResetTarget() { isSent_ = false; }
    DESCRIBED(SendEventImp, evt, param, val, targetRect, targetReactive, isInorgFirstFrame, onResetTarget)

private:
    void OnFrame() override {
        if (targetReactive && std::exchange(turn_, targetReactive->Turn()) != targetReactive->Turn()) onResetTarget();
        if (isSent_ || !targetRect || (targetReactive && !targetReactive->Active())) return;
        const engine::Rect view = targetRect->WorldArea(), own = engine::RectBox::Need(Owner()).WorldArea();
        if (!view.Contains({own.x, own.Top()})) return;
        if (std::exchange(isInorgFirstFrame, false)) return;
        isSent_ = true;
        if (!evt.empty()) AnalyticsHelper::LogNormalAnalytic(evt, param, val);
    }

    std::uint32_t turn_ = 0;
    bool isSent_ = false;
};

}  // namespace game
