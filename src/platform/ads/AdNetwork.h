#pragma once
#include "engine/base/events/Delegate.h"
#include "engine/base/types/Type.h"
#include "engine/time/Task.h"

namespace platform {

enum class AdKind : std::uint8_t { Interstitial, Rewarded };
enum class AdOutcome : std::uint8_t { Reward, Close, Failure, NotReady };
DESCRIBED_ENUM(AdOutcome, Reward, Close, Failure, NotReady)

// An advertising network that always answers, no earlier than with the next frame. Its ads cover the screen and count
// down, one at a time; whoever closes one before its end gets no reward. Settings, or `set` in a play script:
//
//     ads.interstitial   how a full-screen ad ends: Close, Failure or NotReady
//     ads.rewarded       how a video ends: Reward, Close, Failure or NotReady
//     ads.seconds        until then
class AdNetwork {
public:
    void Show(AdKind kind, engine::Delegate<void(AdOutcome)> ended) { Play(kind, std::move(ended)); }
    bool Showing() const { return showing_; }

private:
    engine::Task<> Play(AdKind kind, engine::Delegate<void(AdOutcome)> ended);
    engine::Task<bool> Cover(AdKind kind);  // whether it was watched to its end

    bool showing_ = false;
};

AdNetwork& TheAdNetwork();

}  // namespace platform
