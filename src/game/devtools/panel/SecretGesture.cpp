#include "game/devtools/panel/SecretGesture.h"

#include "engine/input/Touch.h"

namespace game {

bool TapSequence::Tap(int index) {
    const int count = static_cast<int>(points.size());
    if (index < 0 || index >= count) return false;
    if (index != curIndex) {
        Reset();
        return false;
    }
    curIndex = (index + 1) % count;
    --points[static_cast<std::size_t>(index)];
    return std::ranges::all_of(points, [](int left) { return left < 1; });
}

void CircleGesture::StartAnew() {
    gestureDetector.clear();
    gestureCount = 0;
}

bool CircleGesture::Follow(const std::vector<engine::Touch>& touches, engine::Vec2 screen) {
    constexpr float kStep = 10;  // pixels between two points
    constexpr std::size_t kLeast = 10;
    if (touches.size() > 1) {
        StartAnew();
    } else if (touches.empty() || touches[0].Over()) {
        gestureDetector.clear();
    } else if (touches[0].phase == engine::TouchPhase::Moved) {
        const engine::Vec2 at = touches[0].position;
        if (gestureDetector.empty() || glm::distance(gestureDetector.back(), at) > kStep) gestureDetector.push_back(at);
    }
    if (gestureDetector.size() < kLeast || !IsCircle(screen)) return false;
    gestureDetector.clear();
    return ++gestureCount >= numOfCircleToShow;
}

bool CircleGesture::IsCircle(engine::Vec2 screen) {
    engine::Vec2 sum(0), before(0);
    float length = 0;
    for (std::size_t i = 0; i + 2 < gestureDetector.size(); ++i) {
        const engine::Vec2 segment = gestureDetector[i + 1] - gestureDetector[i];
        if (glm::dot(before, segment) < 0) {  // it turns back
            StartAnew();
            return false;
        }
        sum += segment;
        length += glm::length(segment);
        before = segment;
    }
    const int size = static_cast<int>(screen.x + screen.y);
    return length > static_cast<float>(size / 4) && glm::length(sum) < static_cast<float>(size / 8);
}

}  // namespace game
