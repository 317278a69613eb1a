#pragma once
#include "engine/base/types/Type.h"

namespace game::vellotap {

enum class NoteLane : std::uint8_t { Left, Right };
enum class NoteType : std::uint8_t { Single, Long, Double, Rapid };
enum class BezierType : std::int8_t { Straight = -1, Curve1, Curve2, Curve3, Curve4 };
DESCRIBED_ENUM(NoteLane, Left, Right)
DESCRIBED_ENUM(NoteType, Single, Long, Double, Rapid)
DESCRIBED_ENUM(BezierType, Straight, Curve1, Curve2, Curve3, Curve4)

constexpr int kHeartVelocity = 50;  // marks a single note that mends a heart

// A note of this game. Its object and its hit targets share one.
struct NoteData {
    int id = 0;
    NoteLane lane = NoteLane::Left;
    NoteType type = NoteType::Single;
    float duration = 0, time = 0;  // seconds; it reaches the tap line then
    int velocity = 0;
    bool isAuto = false;  // the game plays it
    BezierType bezierType = BezierType::Straight;
    bool IsHeart() const { return velocity == kHeartVelocity; }
    DESCRIBED(NoteData, id, lane, type, duration, time, velocity, isAuto, bezierType)
};
using NoteRef = std::shared_ptr<NoteData>;

}  // namespace game::vellotap
