#include "game/kit/signals/SignalChannel.h"

namespace game {

namespace {
constexpr std::size_t kFirstPlaces = 4, kPlacesToKeep = 8;
}

void AnySignalChannel::Reset() {
    places_.assign(kFirstPlaces, {});
    free_ = {0, 1, 2, 3};
}

std::uint64_t AnySignalChannel::Add(const engine::AnyDelegate& handler) {
    for (std::size_t i = 0; free_.empty() && i < places_.size(); ++i) {
        if (places_[i].handler.Alive()) continue;
        places_[i] = {};  // its object is gone; its subscription, ended later, must not free the place again
        free_.push_back(i);
    }
    if (free_.empty()) {
        const std::size_t size = places_.size();
        places_.resize(size * 2);
        for (std::size_t i = size; i < size * 2; ++i) free_.push_back(i);
    }
    places_[free_.front()] = {handler, ++lastId_};
    free_.erase(free_.begin());
    return lastId_;
}

void AnySignalChannel::Remove(std::uint64_t id) {
    const auto place = std::find_if(places_.begin(), places_.end(), [id](const Place& p) { return p.id == id; });
    if (place == places_.end()) return;
    *place = {};
    free_.push_back(static_cast<std::size_t>(place - places_.begin()));
    if (free_.size() == places_.size() && places_.size() > kPlacesToKeep) Reset();
}

}  // namespace game
