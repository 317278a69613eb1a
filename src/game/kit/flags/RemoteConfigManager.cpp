#include "game/kit/flags/RemoteConfigManager.h"

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "platform/remote_config/RemoteConfigClient.h"

namespace game {
namespace {

constexpr float kFetchTimeout = 10;  // seconds

void Say(std::string_view text, engine::LogLevel level = engine::LogLevel::Info) {
    engine::Log("[RemoteConfigManager] " + std::string(text), level);
}
std::string Word(bool b) { return b ? "True" : "False"; }

}  // namespace

RemoteConfigManager& RemoteConfigManager::Instance() {
    static engine::PerRun<RemoteConfigManager> instance;
    return *instance;
}

void RemoteConfigManager::FetchConfig() {
    Say("FetchConfig with _isFetching: " + Word(IsFetching) + " HasCached: " + Word(HasCached()));
    if (IsFetching || HasCached()) return;
    Values.reset();
    IsCompleted = false;
    IsFetching = true;
    Say("Start fetch");
    Fetch(++fetch_);
    EndInTime(fetch_);
}

// The service was asked to answer within that time. One that hangs all the same keeps nobody waiting. While the app is
// in the background nobody waits, and what has come meanwhile is taken.
engine::Task<> RemoteConfigManager::EndInTime(int number) {
    co_await engine::UnscaledSeconds(kFetchTimeout);
    if (number != fetch_) co_return;
    Say("Fetch ended without an answer: it took too long", engine::LogLevel::Warning);
    Complete();
}

// What an overtaken fetch still brings is of no interest.
engine::Task<> RemoteConfigManager::Fetch(int number) {
    platform::RemoteConfigClient& client = platform::TheRemoteConfigClient();
    try {
        co_await client.SetLimits({.fetchTimeout = kFetchTimeout, .minimumFetchInterval = 0});
        co_await client.Fetch();
        if (number != fetch_) co_return;
        IsCompleted = true;
        if (client.LastFetchStatus() == platform::RemoteConfigClient::FetchStatus::Success) {
            Say("Fetch is successful");
            co_await client.Activate();
            if (number != fetch_) co_return;
            Values = client.AllValues();
            Say("Activate completed");
        } else {
            Say("Fetch is canceled or failed", engine::LogLevel::Warning);
        }
    } catch (const std::exception& e) {
        if (number != fetch_) co_return;
        Say(std::string("Fetch ended without an answer: ") + e.what(), engine::LogLevel::Warning);
    }
    Complete();
}

void RemoteConfigManager::Complete() {
    ++fetch_;  // nothing more is expected of this one
    IsFetching = false;
    // Who registers again while being told waits for the next fetch.
    for (const Listener& listener : std::exchange(listeners_, {})) {
        if (!listener) continue;
        try {
            listener(Values.has_value());
        } catch (const std::exception& e) { Say(e.what(), engine::LogLevel::Error); }
    }
    Say("Callback completed HasCached: " + Word(HasCached()) + ", _isFetching: " + Word(IsFetching));
}

void RemoteConfigManager::OnFetchComplete(const Listener& listener) {
    if (HasCached()) {
        if (listener) listener(true);
        return;
    }
    std::erase(listeners_, listener);
    listeners_.push_back(listener);
}

}  // namespace game
