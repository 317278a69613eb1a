#pragma once

namespace game {

using namespace engine;

class SequenceItemBase : public Component {
public:
    std::string Name;
    float Delay = 0;  // seconds
    virtual Routine Perform() = 0;
    DESCRIBED(SequenceItemBase, Name, Delay)
};

}  // namespace game
