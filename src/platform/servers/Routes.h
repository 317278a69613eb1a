#pragma once
// The stand-in for every server of the game: one table from method and path to a function. docs/servers.md explains it.
//
//     Answer Greet(const Request& request) { return Answer::Of({{"hello", request.Query("name")}}); }
//     AT_LOAD(AddRoute("GET", "/greet", &Greet));
//
// Handlers run on the main thread. Only the sources of this folder include this header.
#include <functional>
#include <nlohmann/json.hpp>

#include "engine/base/AtLoad.h"
#include "engine/base/DateTime.h"
#include "engine/base/json/Json.h"
#include "engine/web/Exchange.h"

namespace platform::servers {

using engine::Json;

// Thrown by a handler, or by what it asks a Request for: the answer is 400. So it is for a missing JSON member.
struct BadRequest : std::runtime_error {
    using runtime_error::runtime_error;
};

struct Request {
    std::string method, path;
    std::string rest;  // what the "*" of the route stood for
    engine::WebHeaders query, headers;
    std::string body;

    std::string Query(std::string_view name) const;  // must be there
    std::string Query(std::string_view name, std::string fallback) const;
    std::string Header(std::string_view name) const;  // in any case; empty when there is none
    std::string Form(std::string_view name) const;    // must be there
    Json BodyJson() const { return Json::parse(body); }
};

struct Answer {
    int status = 200;
    engine::WebHeaders headers;
    std::string body;
    std::function<std::string()> makeBody = nullptr;  // in place of `body`; called by another thread, as it takes long

    static Answer Of(const Json& json, int status = 200);
    static Answer Text(std::string body, std::string type, int status = 200);
};

using Handler = Answer (*)(const Request&);
// `path` may hold one "*", which stands for anything.
bool AddRoute(std::string method, std::string path, Handler handler);

// A cloud function of the backend: from its parameters to its result. "result_code": 1 is added unless it has one.
using CloudFunction = Json (*)(const Json& parameters);
bool AddCloudFunction(std::string name, CloudFunction function);

// `target` is the path with its query.
Answer Serve(std::string method, std::string_view target, engine::WebHeaders headers, std::string body);

// --- what the servers remember: an object with a member for each party. Its file lies in the game's data folder, but
// whoever deletes the game's data spares it.
inline constexpr const char* kStateFile = "servers.json";
Json& State();
void SaveState();
std::int64_t UnixMilliseconds();  // by the run's clock
// In UTC. It stays right while a player turns the phone's calendar: the setting servers.clock_ahead says by how many
// seconds it then differs.
engine::DateTime RightTime();

}  // namespace platform::servers
