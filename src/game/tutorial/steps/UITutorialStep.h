#pragma once
#include "engine/base/math/Math.h"
#include "game/session/tutorials/UITutorialStepTargetBinding.h"
#include "game/tutorial/steps/TutorialStep.h"

namespace engine {
class RectBox;
}  // namespace engine

namespace game {

enum class TutorialStepType : int { HandPoint = 0, MoveToPoint = 1 };

DESCRIBED_ENUM(TutorialStepType, HandPoint, MoveToPoint)

// Where the hand points.
enum class PointerDirection : int { None = -1, Up, Down, Left, Right, TopRight, TopLeft, BottomRight, BottomLeft };

DESCRIBED_ENUM(PointerDirection, None, Up, Down, Left, Right, TopRight, TopLeft, BottomRight, BottomLeft)

struct TutorialStepPointerInfo {
    engine::Vec2 Size{0};  // the hand's size; 0 leaves it as it is
    engine::Vec2 Offset{0};
    PointerDirection Direction = PointerDirection::Up;
    bool UseCustomRotation = false;
    engine::Vec3 RotationAngle{0};
    DESCRIBED(TutorialStepPointerInfo, Size, Offset, Direction, UseCustomRotation, RotationAngle)
};

// How one control is shown in a tour: pointed at until the player taps, or flown into another one.
class UITutorialStep : public engine::Component {
public:
    TutorialStepConfig Config;
    TutorialStepType StepType = TutorialStepType::HandPoint;
    engine::Ref<engine::RectBox> target;
    engine::Ref<engine::RectBox> pointsAt;  // the part of the target to point at; without it, the whole target
    TutorialStepPointerInfo PointerInfo;
    std::string words;  // the key of what stands beside the hand
    float Delay = 0;    // seconds, with touches locked
    bool DimmedBackground = true;
    std::map<std::string, std::string> AnalyticParameters;
    engine::Event<> OnInteractEvent, OnStartStep, OnResetState, OnComplete;

    engine::Ref<UITutorialStepTargetBinding> flyTo;  // found anew for each tour

    DESCRIBED(UITutorialStep, Config, StepType, target, pointsAt, PointerInfo, words, Delay, DimmedBackground,
              AnalyticParameters, OnInteractEvent, OnStartStep, OnResetState, OnComplete)
};

}  // namespace game
