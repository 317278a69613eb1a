#pragma once

namespace game {

using namespace engine;

// One item of a SequenceManager. It may end while it waits, so what it needs afterwards it takes before.
class SequenceItemBase : public Component {
public:
    std::string Name;
    float Delay = 0;  // seconds
    virtual Routine Perform() = 0;
    DESCRIBED(SequenceItemBase, Name, Delay)
};

}  // namespace game
