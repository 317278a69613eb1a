/*
 * Fetches configuration values from a file or a web address and holds them back until they are
 * activated. Fetch fills fetched_ and reports through status_; Activate copies that into active_,
 * so a fetch alone leaves the active values as they were. Settings can delay a fetch or make the
 * first ones fail.
 */
#include "platform/remote_config/RemoteConfigClient.h"

#include <fstream>
#include <nlohmann/json.hpp>
#include <sstream>

#include "engine/base/PerRun.h"
#include "engine/base/json/Json.h"
#include "engine/files/Settings.h"
#include "engine/host/Device.h"
#include "engine/web/WebRequest.h"

namespace platform {
namespace {

std::string ReadFile(const std::string& path) {
    std::ifstream in(path, std::ios::binary);
    if (!in) throw std::runtime_error("cannot read " + path);
    return (std::ostringstream() << in.rdbuf()).str();
}

// Takes the source by value, so the coroutine owns the text across its wait. An empty source
// answers an empty object, which makes a successful fetch without values.
engine::Task<std::string> Answer(std::string source, float timeout) {
    if (source.empty()) co_return "{}";
    if (!source.starts_with("http")) co_return ReadFile(source);
    const auto request = engine::WebRequest::Get(source);
    request->SetTimeout(timeout);
    co_await request->Send();
    if (!request->Succeeded()) throw std::runtime_error(request->Error());
    co_return request->Text();
}

// Values may be written as JSON; the game gets them as texts.
RemoteValues ValuesOf(const std::string& answer) {
    engine::Problems problems;
    const engine::Json all = engine::ParseJson(answer, problems, "remote configuration");
    if (!problems.empty() || !all.is_object()) throw std::runtime_error("not an object: " + ToText(problems));
    RemoteValues values;
    for (const auto& [key, value] : all.items()) {
        // A null entry is left out altogether. Texts come without their quotes, others as JSON:
        // true becomes "true" and [1,2] becomes "[1,2]".
        if (!value.is_null()) values[key] = value.is_string() ? value.get<std::string>() : value.dump();
    }
    return values;
}

}  // namespace

engine::Task<> RemoteConfigClient::SetLimits(Limits limits) {
    limits_ = limits;
    co_return;
}

engine::Task<> RemoteConfigClient::Fetch() {
    status_ = FetchStatus::Pending;
    const engine::Settings& settings = engine::TheSettings();
    // Decided before the wait, so overlapping fetches each use up their own count. With the
    // setting at 2, counts 0 and 1 fail and count 2 goes through.
    const bool fails = fetches_++ < settings.Int("remote_config.failures");
    co_await engine::RealSeconds(settings.Float("remote_config.delay"));
    if (fails || engine::TheDevice().network == engine::Network::None) {
        status_ = FetchStatus::Failure;
        co_return;
    }
    // Assigned only once the whole answer has been parsed, so a bad one leaves the earlier fetched
    // values in place.
    fetched_ = ValuesOf(co_await Answer(settings.Text("remote_config.source"), limits_.fetchTimeout));
    status_ = FetchStatus::Success;
}

engine::Task<> RemoteConfigClient::Activate() {
    // A copy: fetched_ stays, and activating again without a new fetch gives the same values.
    active_ = fetched_;
    co_return;
}

RemoteConfigClient& TheRemoteConfigClient() {
    static engine::PerRun<RemoteConfigClient> client;
    return *client;
}

}  // namespace platform
