/*
 * Starts web requests and carries their exchanges to whatever answers: a local file on a worker,
 * one of the program's own servers, or the transport. Begin puts a request into running_, and Step
 * advances each one once per call and removes it when it is done. Carry chooses the way by the
 * device's network, HostMap and MayReach. Failures found here go into the exchange's error, and
 * over is set last, as the sign that the exchange may be read.
 */
#include "engine/web/Web.h"

#include <filesystem>
#include <fstream>
#include <sstream>

#include "engine/files/FileWriter.h"
#include "engine/files/Settings.h"
#include "engine/host/Device.h"
#include "engine/time/FrameLoop.h"
#include "engine/time/Workers.h"
#include "engine/web/AnswerBody.h"
#include "engine/web/CurlTransport.h"

namespace engine {
namespace {
// A local file answers like a server would, also one that is still on its way to the disk.
void ReadFile(Exchange& exchange, const std::string& path, const std::string* unwritten) {
    std::error_code none;
    std::ifstream onDisk;
    std::istringstream inMemory(unwritten ? *unwritten : "");
    // Bytes still waiting to be written come first, as the disk may hold an older file or none.
    if (!unwritten && std::filesystem::is_regular_file(path, none)) onDisk.open(path, std::ios::binary);
    std::istream& file = unwritten ? static_cast<std::istream&>(inMemory) : onDisk;
    const bool isThere = unwritten || onDisk.is_open();
    exchange.status = isThere ? 200 : 404;
    exchange.statusLine = isThere ? "HTTP/1.1 200 OK" : "HTTP/1.1 404 Not Found";
    if (isThere && exchange.method != "HEAD") {
        const auto size =
            static_cast<std::int64_t>(unwritten ? unwritten->size() : std::filesystem::file_size(path, none));
        exchange.expected = size;
        // No content type is given, so IsLoginPage stays false for a local page as well.
        exchange.answerHeaders.emplace_back("Content-Length", std::to_string(size));
        AnswerBody body(exchange);
        std::vector<char> part(1 << 18);
        while (!exchange.unwanted && file) {
            // A file of 600000 bytes comes in parts of 262144, 262144 and 75712. The short last
            // read ends the loop.
            file.read(part.data(), static_cast<std::streamsize>(part.size()));
            if (!body.Write({part.data(), static_cast<std::size_t>(file.gcount())})) break;
            exchange.received += file.gcount();
        }
        // An unwanted copy is left unfinished, so that the body's destructor removes its temporary
        // file.
        if (exchange.error.empty() && !exchange.unwanted) body.Finish();
    }
    exchange.over = true;
}

bool BreakOff(Exchange& exchange, std::string why) {
    exchange.error = std::move(why);
    // After the reason, since the other side may read it as soon as this is set.
    exchange.over = true;
    return false;
}

OwnServers ownServers;  // set before main, then constant
}  // namespace

// Returns a value so that the initialiser of a static variable can call it.
bool SetOwnServers(OwnServers servers) { return ownServers = servers, true; }

void AnswerExchange(Exchange& exchange, int status, std::string_view body) {
    // Before the body is written, because AnswerBody chooses between memory and file by the
    // status.
    exchange.status = status;
    exchange.statusLine = "HTTP/1.1 " + std::to_string(status);
    exchange.expected = exchange.received = static_cast<std::int64_t>(body.size());
    AnswerBody answer(exchange);
    if (answer.Write(body)) answer.Finish();
    exchange.over = true;
}

Web& TheWeb() {
    static PerRun<Web> web;
    return *web;
}

Web::Web() { TheFrameLoop().Add(Phase::Results, {this, &Web::Step}); }
Web::~Web() = default;

void Web::SetTransport(std::unique_ptr<Transport> transport) {
    transport_ = std::move(transport);
    isTransportGiven_ = true;
}

void Web::Begin(WebRequestRef request) {
    running_.push_back(request);
    request->SetOut(request->url_.starts_with("file://") ? WebFault() : faults.Take(request->url_));
}
bool Web::MayReach(std::string_view url) const {
    const std::string_view host = HostOf(url);
    static constexpr std::string_view kLocal[] = {"127.0.0.1", "localhost"};
    const bool isLocal = host.find('@') == host.npos && std::ranges::count(kLocal, host.substr(0, host.find(':'))) > 0;
    return isLocal || isTransportGiven_ || TheSettings().Bool("web.outside");
}
bool Web::Carry(const std::shared_ptr<Exchange>& exchange) {
    using enum HostMap::Place::Kind;
    if (TheDevice().network == Network::None && !exchange->url.starts_with("file://")) {
        return BreakOff(*exchange, "there is no network");
    }
    HostMap::Place place = hosts.Find(exchange->url);
    if (place.file) {
        TheWorkers().Run([exchange, path = *place.file, &writer = TheFileWriter()] {
            try {
                // The pointer from Unwritten lives until the end of this statement, and so for the
                // whole of ReadFile.
                ReadFile(*exchange, path, writer.Unwritten(path).get());
            } catch (const std::exception& e) { BreakOff(*exchange, e.what()); }
        });
        return true;
    }
    // An unmapped host needs MayReach, a mapped one passes, and the other two kinds need the
    // program's own servers to be set.
    if (place.kind == Unmapped ? !MayReach(place.url) : place.kind != Mapped && !ownServers.answer) {
        return BreakOff(*exchange, "nothing answers for the host " + std::string(HostOf(exchange->url)));
    }
    if (place.kind == BuiltIn) return ownServers.answer(exchange, place.url);
    // For the loopback server the place holds only path and query, so its address goes in front.
    exchange->url = place.kind == Loopback ? ownServers.loopbackAddress() + place.url : std::move(place.url);
    // Made at the first need, unless SetTransport has given one.
    if (!transport_) transport_ = std::make_unique<CurlTransport>();
    transport_->Send(exchange);
    return true;
}
void Web::Forget(Exchange& exchange) {
    // Set before the wake-up, or the transport could look too early and go back to waiting.
    exchange.unwanted = true;
    if (transport_) transport_->Forget();
}
void Web::Step() {
    // The copy also keeps the loop valid, and each request alive, while running_ changes.
    const std::vector<WebRequestRef> now = running_;  // what their ends begin waits for the next frame
    for (const WebRequestRef& request : now) {
        if (request->Step()) std::erase(running_, request);
    }
}

}  // namespace engine
