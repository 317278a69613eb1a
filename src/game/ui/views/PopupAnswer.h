#pragma once
#include <cstdint>

namespace game {

// What became of a request to show a popup.
enum class PopupAnswer : std::uint8_t {
    Opened,
    OverTheOther,  // as an overlay, as another popup is open
    Queued,        // it comes when those before it are closed; only said to those who do not wait for that
    Refused        // it will not come: blocked, there already, missing, overtaken, or dropped while it waited
};

}  // namespace game
