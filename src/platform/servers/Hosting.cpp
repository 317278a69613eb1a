// The two ways to the route table: called directly, or over real HTTP on this machine.
// The options that the library was built with: its types depend on them.
#define CPPHTTPLIB_OPENSSL_SUPPORT
#define CPPHTTPLIB_ZLIB_SUPPORT
#define CPPHTTPLIB_BROTLI_SUPPORT
#include <httplib.h>

#include <future>

#include "engine/time/MainQueue.h"
#include "engine/time/Workers.h"
#include "engine/web/Web.h"
#include "platform/servers/Routes.h"

namespace platform::servers {
namespace {

bool AnswerBuiltIn(const std::shared_ptr<engine::Exchange>& exchange, std::string_view target) {
    Answer answer = Serve(exchange->method, target, exchange->headers, exchange->body);
    exchange->answerHeaders = std::move(answer.headers);
    if (!answer.makeBody) return engine::AnswerExchange(*exchange, answer.status, answer.body), false;
    engine::TheWorkers().Run([exchange, status = answer.status, make = std::move(answer.makeBody)] {
        engine::AnswerExchange(*exchange, status, make());
    });
    return true;
}

// An HTTP server on a free port of 127.0.0.1. Its threads hand each request to the main thread.
class Loopback {
public:
    Loopback() : main_(engine::TheMainQueue()) {
        // Reading the body ourselves lifts the library's limit of 8 KB on forms.
        const auto withBody = [this](const httplib::Request& request, httplib::Response& response,
                                     const httplib::ContentReader& read) {
            std::string body;
            read([&](const char* data, std::size_t size) { return body.append(data, size), true; });
            Handle(request, std::move(body), response);
        };
        server_.Post(".*", withBody).Put(".*", withBody);
        server_.Get(".*", [this](const auto& request, auto& response) { Handle(request, {}, response); });
        server_.set_tcp_nodelay(true).set_keep_alive_max_count(1);  // an idle connection would hold a thread
        address = "http://127.0.0.1:" + std::to_string(server_.bind_to_any_port("127.0.0.1"));
        thread_ = std::thread([this] { server_.listen_after_bind(), isOver_ = true; });
        while (!server_.is_running() && !isOver_) std::this_thread::yield();
    }
    ~Loopback() {
        isOver_ = true;
        server_.stop();
        thread_.join();
    }

    std::string address;

private:
    void Handle(const httplib::Request& request, std::string body, httplib::Response& response) {
        const auto promise = std::make_shared<std::promise<Answer>>();
        std::future<Answer> future = promise->get_future();
        main_.Post([promise, method = request.method, target = request.target, body = std::move(body),
                    headers = engine::WebHeaders(request.headers.begin(), request.headers.end())] {
            promise->set_value(Serve(method, target, headers, body));
        });
        response.status = 503;  // unless the answer comes before the run ends
        while (future.wait_for(std::chrono::milliseconds(10)) != std::future_status::ready) {
            if (isOver_) return;
        }
        Answer answer = future.get();
        response.status = answer.status;
        response.headers.insert(answer.headers.begin(), answer.headers.end());
        response.body = answer.makeBody ? answer.makeBody() : std::move(answer.body);
    }

    engine::MainQueue& main_;
    httplib::Server server_;
    std::atomic<bool> isOver_ = false;
    std::thread thread_;
};

std::string LoopbackAddress() {
    static const engine::PerRun<Loopback> loopback;
    return loopback->address;
}

AT_LOAD(engine::SetOwnServers({&AnswerBuiltIn, &LoopbackAddress}));

}  // namespace
}  // namespace platform::servers
