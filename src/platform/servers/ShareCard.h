#pragma once
#include <functional>

#include "engine/base/Prelude.h"

namespace platform::servers {

// The picture of a shared result, 1200 by 630 as chats show it. It says nothing in any language of its own.
struct ShareCard {
    enum class Kind : std::uint8_t { Song, Challenge, Crowns };
    struct Row {
        int rank;
        std::string name, amount;
        bool isOwn;
    };
    Kind kind;
    std::string title;
    std::vector<Row> rows;  // by rank; a single one is a result by itself

    std::function<std::string()> Drawing() const;  // makes the PNG; called by a worker
};

}  // namespace platform::servers
