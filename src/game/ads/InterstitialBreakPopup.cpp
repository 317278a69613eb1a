#include "game/ads/InterstitialBreakPopup.h"

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/ads/AdHelper.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/ui/views/SVView.h"
#include "game/ui/views/SV_Root.h"

namespace game {

// The countdown of a break. It closes itself when the break is over, wherever it stands among the popups.
class InterstitialBreakPopup : public SVView {
public:
    engine::Ref<engine::Image> _countdownFill;
    engine::Ref<engine::Label> _timerText;

    void OnSet(const engine::Any&) override {
        countdown_.End();
        countdown_ = StartStep(CountDown(InterstitialBreakHandler::Instance().optData.adBreakLifeSpan));
        AnalyticsHelper::LogAnalyticDic("is_ad_break_shown", {});
    }
    DESCRIBED(InterstitialBreakPopup, _countdownFill, _timerText)

private:
    engine::Routine CountDown(float duration) {
        InterstitialBreakHandler& handler = InterstitialBreakHandler::Instance();
        float left = duration;
        do {
            _countdownFill->fillAmount = left / duration;
            _timerText->SetNumber(static_cast<int>(std::ceil(left)));
            co_await engine::NextFrame();
            if (!AdHelper::IsShowing()) left -= engine::TheClock().delta;  // the game stands still behind an ad
        } while (handler.isShow && left > 0);
        OnClose();
        handler.ClosePopup();
    }

    engine::Started countdown_;
};

void InterstitialBreakHandler::InterstialBreakInit() {
    if (optData.delayTime <= 0 || optData.adBreakLifeSpan <= 0) optData = {};
    optData.delayTime = std::min(optData.delayTime, optData.adBreakLifeSpan);
}

engine::Task<> InterstitialBreakHandler::ShowPopup(engine::Delegate<void()> closeCallBack) {
    if (option < 0) co_return;
    onCloseEvent_ = std::move(closeCallBack);
    isShow = true;
    // Opened over other popups: from the queue it would come only after the ad.
    SV_Root::Instance().LoadPopup(PopupID::InterstitialBreakPopup, {}, false);
    co_await engine::Seconds(optData.delayTime);
}

void InterstitialBreakHandler::ClosePopup() {
    if (!std::exchange(isShow, false)) return;
    if (const auto closed = std::exchange(onCloseEvent_, nullptr)) closed();
}

}  // namespace game
