#pragma once
#include <span>

#include "engine/base/events/Event.h"
#include "engine/scene/Component.h"

namespace game::safemode {

class SafeModeCountText;

// The end of a small game's play: numbers count up, then the grade opens, and its marks (pearls, hearts, feathers) come
// one after the other.
//
//     "safemode::ResultPanel": { "numbers": ["Score", "Combo"], "grades": ["Grades/Gold", "Grades/Silver"] }
//
// Each grade is an object, the best first; what is below it are its marks. All are hidden until it is shown.
class ResultPanel final : public engine::Component {
public:
    std::vector<engine::Ref<SafeModeCountText>> numbers;
    std::vector<engine::Ref<engine::Entity>> grades;
    float betweenMarks = 0.15f;  // seconds
    engine::Event<> shown;       // all of it is there

    void Show(std::span<const int> values, std::size_t grade);

    // The place of the first limit that the value reaches, the best first: GradeOf(85, {{90, 80, 60}}) is 1. Below all
    // of them it is their number.
    static std::size_t GradeOf(int value, std::span<const int> limits);
    DESCRIBED(ResultPanel, numbers, grades, betweenMarks, shown)

private:
    void OnCreated() override;
    void OpenGrade(engine::Entity& grade);
};

}  // namespace game::safemode
