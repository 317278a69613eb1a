#pragma once
// Registries through which features shape song events without the facade knowing them.
#include "game/kit/utilities/AnalyticsMiddlewarePipeline.h"

namespace game {

// Prioritised overrides of "song_play_type". AnalyticsHelper::SongPlayType() is the one in use.
class AnalyticsSongPlayType {
public:
    using Check = std::function<std::string(const std::string& playType)>;  // an empty answer leaves the type as it is

    void AddSongPlayTypeOverrideChecker(const std::string& key, Check check, int priority) {
        checkersByPriority_[priority][key] = std::move(check);
    }
    void RemoveSongPlayTypeOverrideChecker(const std::string& key, int priority) {
        const auto checks = checkersByPriority_.find(priority);
        if (checks == checkersByPriority_.end()) return;
        checks->second.Remove(key);
        if (checks->second.empty()) checkersByPriority_.erase(checks);
    }
    // The highest priority runs first; each check sees the answer of those before it.
    std::string CheckOverrideSongPlayType(std::string playType) const {
        for (const auto& [priority, checks] : checkersByPriority_) {
            for (const auto& [key, check] : checks) {
                if (std::string wanted = check(playType); !wanted.empty()) playType = std::move(wanted);
            }
        }
        return playType;
    }

private:
    std::map<int, engine::OrderedMap<std::string, Check>, std::greater<>> checkersByPriority_;
};

// Named getters of extra parameters for every song event. AnalyticsHelper::SongEngagementParamBuilder() is the one in
// use.
class AnalyticsSongEngagementParamBuilder {
public:
    using Getter = std::function<AnalyticsParameters()>;

    // `key` names the function, "Class.Method": a second getter of that name replaces the first.
    void AddToGetterList(const std::string& key, Getter getter) {
        if (getter) additionalParamsGetters_[key] = std::move(getter);
    }
    void RemoveFromGetterList(const std::string& key) { additionalParamsGetters_.Remove(key); }
    void Dispose() { additionalParamsGetters_.clear(); }

    // Where two getters give the same parameter, the later one wins.
    AnalyticsParameters GetParamsForSongEngagement() const {
        AnalyticsParameters merged;
        for (const auto& [key, getter] : additionalParamsGetters_) {
            for (const auto& [name, value] : getter()) merged[name] = value;
        }
        return merged;
    }

private:
    engine::OrderedMap<std::string, Getter> additionalParamsGetters_;
};

}  // namespace game
