#pragma once

namespace game::tabbyfray {

// Somebody whose fires the rain puts out, one after the other.
struct IFires {
    virtual ~IFires() = default;
    virtual void GetRain() = 0;
};

}  // namespace game::tabbyfray
