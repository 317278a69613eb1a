#pragma once
#include <fmt/format.h>

#include "engine/time/Task.h"

namespace game {

// Covers of the whole screen, for the time between two places.
enum class TransitionID : int { LavaQuest = 0, SongLoading = 1 };
DESCRIBED_ENUM(TransitionID, LavaQuest, SongLoading)

class ITransitionView {
public:
    virtual ~ITransitionView() = default;
    virtual engine::Task<> ShowAsync() = 0;
    virtual engine::Task<> HideAsync() = 0;
};
// A transition view that shows other data each time.
template <class T>
class ITransitionViewOf {
public:
    virtual ~ITransitionViewOf() = default;
    virtual void Bind(const T& data) = 0;
};

class ITransitionManager {
public:
    virtual ~ITransitionManager() = default;
    virtual engine::Task<> PlayTransitionAsync(TransitionID id) = 0;  // over once it covers all
    virtual engine::Task<> EndTransitionAsync(TransitionID id) = 0;   // over once it is gone
    virtual bool IsActive(TransitionID id) const = 0;
    virtual ITransitionView* ResolveView(TransitionID id) const = 0;  // null without one

    template <class T>
    engine::Task<> PlayTransitionAsync(TransitionID id, T data) {
        auto* view = dynamic_cast<ITransitionViewOf<T>*>(ResolveView(id));
        if (!view) {
            throw std::logic_error(fmt::format("Transition {} does not accept payload type {}",
                                               engine::TypeFor<TransitionID>::Get().Name(static_cast<int>(id)),
                                               engine::TypeFor<T>::Get().name));
        }
        view->Bind(data);
        co_await PlayTransitionAsync(id);
    }
};

}  // namespace game
