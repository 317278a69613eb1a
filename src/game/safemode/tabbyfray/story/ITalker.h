#pragma once

namespace game::tabbyfray {

// Somebody who has something to say.
struct ITalker {
    virtual ~ITalker() = default;
    virtual void StartDialog() = 0;
};

}  // namespace game::tabbyfray
