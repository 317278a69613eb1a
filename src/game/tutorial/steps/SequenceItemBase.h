#pragma once

namespace game {

// One item of a SequenceManager. It may end while it waits, so what it needs afterwards it takes before.
class SequenceItemBase : public engine::Component {
public:
    std::string Name;
    float Delay = 0;  // seconds
    virtual engine::Routine Perform() = 0;
    DESCRIBED(SequenceItemBase, Name, Delay)
};

}  // namespace game
