#include "game/safemode/kit/ResultPanel.h"

#include "engine/motion/Sequence.h"
#include "engine/motion/TweenValue.h"
#include "engine/scene/Entity.h"
#include "game/safemode/kit/play/SafeModeCountText.h"

namespace game::safemode {
namespace {
constexpr float kMarkSeconds = 0.35f;
}

void ResultPanel::OnCreated() {
    for (const engine::Ref<engine::Entity>& grade : grades) {
        if (grade) grade->SetActive(false);
    }
}

std::size_t ResultPanel::GradeOf(int value, std::span<const int> limits) {
    const auto reached = std::ranges::find_if(limits, [&](int limit) { return value >= limit; });
    return static_cast<std::size_t>(reached - limits.begin());
}

void ResultPanel::Show(std::span<const int> values, std::size_t grade) {
    Owner().SetActive(true);
    float counting = 0;
    for (std::size_t i = 0; i < std::min(values.size(), numbers.size()); ++i) {
        if (!numbers[i]) continue;
        numbers[i]->ShowCount(values[i]);
        counting = std::max(counting, numbers[i]->durationShow);
    }
    const engine::Ref<engine::Entity> opened = grade < grades.size() ? grades[grade] : nullptr;
    const auto open = [this, opened] {
        if (opened) OpenGrade(*opened);
        else shown();
    };
    engine::After(counting, {*this, open}).SetTarget(*this);
}

void ResultPanel::OpenGrade(engine::Entity& grade) {
    const auto comes = [](engine::Entity& object) {
        const float scale = object.LocalScale().x;
        object.SetLocalScale(engine::Vec3(0));
        return engine::ScaleTo(object, scale, kMarkSeconds).SetEase(engine::Ease::OutBack);
    };
    grade.SetActive(true);
    engine::Sequence sequence;
    sequence.Append(comes(grade));
    double at = kMarkSeconds;
    for (engine::Entity* mark : grade.Children()) {
        sequence.Insert(at, comes(*mark));
        at += betweenMarks;
    }
    sequence.Call({*this, [this] { shown(); }}).SetTarget(*this);
}

}  // namespace game::safemode
