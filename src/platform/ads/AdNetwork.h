#pragma once
#include "engine/base/Delegate.h"
#include "engine/base/Type.h"

namespace platform {

enum class AdKind : std::uint8_t { Interstitial, Rewarded };
enum class AdOutcome : std::uint8_t { Reward, Close, Failure, NotReady };
DESCRIBED_ENUM(AdOutcome, Reward, Close, Failure, NotReady)

// An advertising network that always answers, no earlier than with the next frame. Settings:
//
//     ads.interstitial   how a full-screen ad ends: Close, Failure or NotReady
//     ads.rewarded       how a video ends: Reward, Close, Failure or NotReady
//     ads.seconds        until then
class AdNetwork {
public:
    void Show(AdKind kind, engine::Delegate<void(AdOutcome)> ended);
    bool Showing() const { return showing_; }

private:
    bool showing_ = false;
};

AdNetwork& TheAdNetwork();

}  // namespace platform
