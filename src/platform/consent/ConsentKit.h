#pragma once
#include "engine/base/types/Type.h"
#include "engine/time/Task.h"

namespace platform {

enum class ConsentStatus : int { Unknown = 0, NotRequired = 1, Required = 2, Obtained = 3 };  // obtained: answered
DESCRIBED_ENUM(ConsentStatus, Unknown, NotRequired, Required, Obtained)

// Stands in for the kit that asks players for their consent to tracking. `phone.consent` says whether a form is needed
// and what the player answers; the form itself is a line in the journal. Every answer comes with a later frame.
struct ConsentKit {
    using Status = ConsentStatus;
    static constexpr int kNoNetwork = 2, kMisconfigured = 3;
    struct Error {
        int code;
        std::string message;
    };
    using Outcome = std::optional<Error>;

    static engine::Task<Outcome> Update();
    static Status GetStatus();  // unknown until it was updated once
    static bool IsFormAvailable();
    static engine::Task<Outcome> LoadForm();
    static engine::Task<Outcome> ShowForm();  // over when the player has answered
};

}  // namespace platform
