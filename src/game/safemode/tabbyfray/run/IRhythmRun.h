#pragma once
#include <string>

namespace game::tabbyfray {

// A run of chapter 2, for those who only need to know so much of it.
struct IRhythmRun {
    virtual ~IRhythmRun() = default;
    virtual float HalfAtkRange() const = 0;       // what a foe covers while a strike still counts
    virtual std::string GetAccuracy() const = 0;  // in percent, with two decimals
    virtual int GetMaxCombo() const = 0;
};

}  // namespace game::tabbyfray
