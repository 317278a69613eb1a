#pragma once
#include "engine/base/Prelude.h"

namespace engine {

// What goes wrong with one request.
struct WebFault {
    enum class Kind : std::uint8_t { None, Status, Slow, Silent, Garbage, Cut };
    Kind kind = Kind::None;
    double value = 0;  // the status, or seconds
};

// Failures injected by tests and play scripts, for any host: `do web URLPART FAULT [TIMES]`.
class WebFaults {
public:
    // `fault` is a status, "slow=SECONDS", "silent", "garbage" (200 with HTML), "cut" (half the body), or "ok", which
    // removes the one before. It meets every request whose address contains `urlPart`, or only the next `times`.
    void Set(const std::string& urlPart, std::string_view fault, int times = 0);
    WebFault Take(std::string_view url);

private:
    struct Rule {
        std::string urlPart;
        WebFault fault;
        int times;
    };
    std::vector<Rule> rules_;
};

}  // namespace engine
