#pragma once
#include "game/app/stack/SSMotion.h"

namespace engine {
struct StyleMove;
}

namespace game {

// Comes and goes by moves of the style ("popupIn", ...). An empty name is no move.
class MoveMotion : public SSMotion {
public:
    void Reset(AnimType type) override;
    DESCRIBED(MoveMotion)

protected:
    virtual std::string MoveFor(AnimType type) const = 0;
    static float Length(const std::string& move);
    void Move(AnimType type);

private:
    void Sample(const engine::StyleMove& move, AnimType type, float part);
};

}  // namespace game
