#pragma once
#include "engine/base/events/Delegate.h"
#include "game/kit/signals/Listening.h"

namespace game {

struct AdsEvent;
struct Message;

// Tells, once, that the video that was asked for brought nothing: it was closed, it failed, or none came.
class VideoFailureWatch : Listening {
public:
    VideoFailureWatch() = default;
    VideoFailureWatch(const VideoFailureWatch&) = delete;
    VideoFailureWatch& operator=(const VideoFailureWatch&) = delete;
    ~VideoFailureWatch() { End(); }

    // A video that was watched to its end closes, too, but only after its reward was announced.
    void Begin(engine::Delegate<void()> onFailed);
    void End();

private:
    void OnMessage(const Message&) { Fail(); }
    void OnAdsEvent(const AdsEvent& event);
    void Fail();

    engine::Delegate<void()> onFailed_;
    bool isWatching_ = false;
};

}  // namespace game
