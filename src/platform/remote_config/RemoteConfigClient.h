#pragma once
#include "engine/base/OrderedMap.h"
#include "engine/time/Task.h"

namespace platform {

using RemoteValues = engine::OrderedMap<std::string, std::string>;

// The service that gives the game its configuration: texts by key, fetched first and put in force when activated. Here
// they come from a JSON file or an address that answers with one. Settings:
//
//     remote_config.source     a file or an http address; without one there are no values
//     remote_config.delay      seconds until an answer
//     remote_config.failures   how many fetches fail before one succeeds
class RemoteConfigClient {
public:
    enum class FetchStatus : std::uint8_t { Success, Failure, Pending };
    struct Limits {
        float fetchTimeout = 60;  // seconds
        float minimumFetchInterval = 0;
    };

    engine::Task<> SetLimits(Limits limits);
    engine::Task<> Fetch();  // fails when no answer can be had
    FetchStatus LastFetchStatus() const { return status_; }
    engine::Task<> Activate();
    const RemoteValues& AllValues() const { return active_; }

private:
    Limits limits_;
    FetchStatus status_ = FetchStatus::Pending;
    RemoteValues fetched_, active_;
    int fetches_ = 0;
};

RemoteConfigClient& TheRemoteConfigClient();

}  // namespace platform
