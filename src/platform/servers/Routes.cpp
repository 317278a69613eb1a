#include "platform/servers/Routes.h"

#include "engine/base/DateTime.h"
#include "engine/base/text/Text.h"
#include "engine/files/DataFolder.h"
#include "engine/files/Settings.h"
#include "engine/web/HostMap.h"

namespace platform::servers {
namespace {

struct Route {
    std::string method, path;
    Handler handler;
};
std::vector<Route>& Table() {
    static std::vector<Route> routes;  // filled before main, then constant
    return routes;
}

// What the "*" stands for; nothing when the path is another.
std::optional<std::string> Match(std::string_view pattern, std::string_view path) {
    const std::size_t star = pattern.find('*');
    if (star == pattern.npos) return pattern == path ? std::optional<std::string>("") : std::nullopt;
    const std::string_view before = pattern.substr(0, star), after = pattern.substr(star + 1);
    if (path.size() < pattern.size() || !path.starts_with(before) || !path.ends_with(after)) return std::nullopt;
    return std::string(path.substr(star, path.size() - before.size() - after.size()));
}

engine::WebHeaders Fields(std::string_view text) {
    engine::WebHeaders fields;
    for (const std::string& field : engine::Split(engine::Replace(text, "+", " "), "&", engine::EmptyParts::Drop)) {
        const std::size_t equals = std::min(field.find('='), field.size());
        fields.emplace_back(engine::UnescapeUrl(field.substr(0, equals)),
                            engine::UnescapeUrl(field.substr(std::min(equals + 1, field.size()))));
    }
    return fields;
}

const std::string* Find(const engine::WebHeaders& fields, std::string_view name) {
    const auto found =
        std::ranges::find_if(fields, [&](const auto& one) { return engine::SameInAnyCase(one.first, name); });
    return found == fields.end() ? nullptr : &found->second;
}
std::string Need(const engine::WebHeaders& fields, std::string_view name) {
    const std::string* value = Find(fields, name);
    return value ? *value : throw BadRequest(std::string(name) + " is missing");
}

struct Memory {
    Memory() : json(Json::parse(engine::TheDataFolder().Read(kStateFile).value_or("{}"), nullptr, false)) {
        if (json.is_object()) return;
        engine::TheDataFolder().SetAside(kStateFile);
        json = Json::object();
    }
    Json json;
};

}  // namespace

std::string Request::Query(std::string_view name) const { return Need(query, name); }
std::string Request::Query(std::string_view name, std::string fallback) const {
    const std::string* value = Find(query, name);
    return value ? *value : fallback;
}
std::string Request::Header(std::string_view name) const {
    const std::string* value = Find(headers, name);
    return value ? *value : "";
}
std::string Request::Form(std::string_view name) const { return Need(Fields(body), name); }

Answer Answer::Of(const Json& json, int status) {
    return Text(json.dump(-1, ' ', false, Json::error_handler_t::replace), "application/json", status);
}
Answer Answer::Text(std::string body, std::string type, int status) {
    return {status, {{"Content-Type", std::move(type)}}, std::move(body)};
}

bool AddRoute(std::string method, std::string path, Handler handler) {
    Table().push_back({std::move(method), std::move(path), handler});
    return true;
}

Answer Serve(std::string method, std::string_view target, engine::WebHeaders headers, std::string body) {
    const std::size_t mark = std::min(target.find('?'), target.size());
    Request request{.method = std::move(method),
                    .path = engine::UnescapeUrl(target.substr(0, mark)),
                    .rest = {},
                    .query = Fields(target.substr(std::min(mark + 1, target.size()))),
                    .headers = std::move(headers),
                    .body = std::move(body)};
    for (const Route& route : Table()) {
        const auto rest = route.method == request.method ? Match(route.path, request.path) : std::nullopt;
        if (!rest) continue;
        request.rest = *rest;
        try {
            return route.handler(request);
        } catch (const std::exception& error) { return Answer::Of({{"error", error.what()}}, 400); }
    }
    return Answer::Text("<!DOCTYPE html><html><body>Not found</body></html>", "text/html", 404);
}

Json& State() {
    static const engine::PerRun<Memory> memory;
    return memory->json;
}
void SaveState() { engine::TheDataFolder().Write(kStateFile, State().dump(1)); }

std::int64_t UnixMilliseconds() { return (engine::DateTime::UtcNow() - engine::DateTime::FromUnix(0)).ticks / 10'000; }

engine::DateTime RightTime() {
    const double ahead = engine::TheSettings().Float("servers.clock_ahead");
    return engine::DateTime::UtcNow() + engine::TimeSpan::FromSeconds(ahead);
}

}  // namespace platform::servers
