#pragma once
#include "engine/base/OrderedMap.h"
#include "engine/base/events/Delegate.h"
#include "engine/time/Task.h"

namespace game {

// Owns the one fetch of remote configuration: at most one at a time, and none after a success.
class RemoteConfigManager {
public:
    using Listener = engine::Delegate<void(bool success)>;

    static RemoteConfigManager& Instance();

    void FetchConfig();
    // Told once, when the running or the next fetch has ended; at once when there are values.
    void OnFetchComplete(const Listener& listener);

    bool HasCached() const { return IsCompleted && Values; }

    bool IsFetching = false;   // cleared by whoever wants another fetch in place of one that hangs
    bool IsCompleted = false;  // the service has answered, with or without success
    std::optional<engine::OrderedMap<std::string, std::string>> Values;

private:
    engine::Task<> Fetch(int number);
    engine::Task<> EndInTime(int number);
    void Complete();
    std::vector<Listener> listeners_;
    int fetch_ = 0;
};

}  // namespace game
