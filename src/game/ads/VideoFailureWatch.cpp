#include "game/ads/VideoFailureWatch.h"

#include "game/ads/AdHelper.h"
#include "game/kit/bus/MessageBus.h"

namespace game {
namespace {

constexpr std::array kFailures{MessageBusType::ShowRewardTimeOut, MessageBusType::ShowRewardFail,
                               MessageBusType::RewardClose};

}  // namespace

void VideoFailureWatch::Begin(engine::Delegate<void()> onFailed) {
    onFailed_ = std::move(onFailed);
    if (std::exchange(isWatching_, true)) return;
    Listen(AdHelper::eventHook(), {this, &VideoFailureWatch::OnAdsEvent});
    for (const auto type : kFailures) Listen(type, {this, &VideoFailureWatch::OnMessage});
}

void VideoFailureWatch::End() {
    if (!std::exchange(isWatching_, false)) return;
    StopListening();
}

void VideoFailureWatch::OnAdsEvent(const AdsEvent& event) {
    if (event.IsVideoMissing()) Fail();
}

void VideoFailureWatch::Fail() {
    End();
    if (onFailed_) onFailed_();
}

}  // namespace game
