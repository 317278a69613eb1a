#include "game/player/inventory/Counter.h"

#include "engine/base/math/Random.h"

namespace game {

Counter& TheCounter() {
    static engine::PerRun<Counter> counter;
    return *counter;
}

int Counter::GetQuantity(std::string_view key) const {
    if (key == KeyScore) return score;
    const auto found = countData.find(key);
    return found == countData.end() ? 0 : found->second;
}

int Counter::Count(std::string_view key, int value) {
    if (key == KeyScore) listScore.push_back(value);
    return countData[std::string(key)] += value;
}

void Counter::Remove(std::string_view key) {
    if (key == KeyScore) listScore.clear();
    if (const auto found = countData.find(key); found != countData.end()) countData.erase(found);
}

int Counter::GetTextStateWhenFinishSong() const {
    if (continue_count > 0 || star < kStars) return engine::TheRandom().Int(6, 10);
    if (perfect_streak == current_perfect_streak && good == 0 && bad == 0) return 10;
    if (good <= 0 && bad <= 0 && great <= 0) return 1;
    return engine::TheRandom().Int(2, 6);
}

bool Counter::ValidateAutoPlay() const {
    if (std::min({perfect, great, good, bad, tile_hit, score}) < 0 || star > maxSegenment) return false;
    const std::int64_t judged = std::int64_t{perfect} + great + good + bad;
    return judged >= tile_hit && current_perfect_streak <= perfect_streak && (score == 0 || judged > 0);
}

int Counter::sagaCurrentPoint() {
    if (getSagaPointFunc) sagaCurrentPoint_ = getSagaPointFunc();
    return sagaCurrentPoint_;
}

void Counter::Clear() {
    Counter cleared;
    cleared.getSagaPointFunc = std::move(getSagaPointFunc);
    cleared.sagaCurrentPoint_ = sagaCurrentPoint_;
    *this = std::move(cleared);
}

}  // namespace game
