#pragma once

namespace game {

// Puts all its children at one x.
class AlignChildrenLeft : public engine::Component {
public:
    float leftOffset = 0;

    void AlignLeft() const;
    DESCRIBED(AlignChildrenLeft, leftOffset, AlignLeft)

private:
    void OnEnabled() override { AlignLeft(); }
};

}  // namespace game
