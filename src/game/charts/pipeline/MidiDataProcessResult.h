#pragma once
#include "engine/base/types/Any.h"

namespace game::midi {

// What the data processors found, each under its key.
class MidiDataProcessResult {
public:
    // The first writer of a key wins; false when the key was taken.
    template <class T>
    bool TryAdd(const std::string& key, T data) {
        return found_.try_emplace(key, std::move(data)).second;
    }
    // A default value when the key is missing or holds something else.
    template <class T>
    T Get(const std::string& key) const {
        auto at = found_.find(key);
        return at == found_.end() ? T() : at->second.template Or<T>(T());
    }

private:
    std::map<std::string, engine::Any> found_;
};

}  // namespace game::midi
