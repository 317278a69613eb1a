#pragma once
#include "engine/motion/Tween.h"
#include "game/app/stack/SSMotion.h"

namespace game {

// Comes and goes by moves of the style ("popupIn", ...), in real time. An empty name is no move.
class MoveMotion : public SSMotion {
public:
    void Reset(AnimType type) override;
    DESCRIBED(MoveMotion)

protected:
    virtual const std::string& MoveFor(AnimType type) const = 0;
    static float Length(const std::string& move);
    void Run(AnimType type);

private:
    void Sample(const std::string& move, float part);  // of the way to its own place
    engine::Tween tween_;
};

}  // namespace game
