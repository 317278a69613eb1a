#pragma once
#include "engine/ui/Label.h"

namespace game::vellotap {

struct AccuracyUI {
    engine::Ref<engine::Label> txtItem;
    int target = 0;
    DESCRIBED(AccuracyUI, txtItem, target)
};

// Counts up how often each judgement was given, one after the other.
class AccuracyResult final : public engine::Component {
public:
    std::vector<AccuracyUI> accuracies;  // Perfect, Great, Good, Miss
    float _countDuration = 0.5f;
    void ShowResults(int perfect, int great, int good, int miss);
    DESCRIBED(AccuracyResult, accuracies, _countDuration)

private:
    engine::Routine ShowAllAccuracies();
    engine::Routine CountToTarget(AccuracyUI acc);
};

}  // namespace game::vellotap
