/*
 * Runs an HTTP server on a thread of its own and gives each path one fixed behaviour: echoing,
 * packed bodies, redirects, errors and a broken connection. The constructor registers the paths,
 * takes a free port and returns only when the server is running, so a test can ask at once. The
 * destructor stops it and waits for the thread.
 */
#include "TestServer.h"

// The options that the library was built with: its types depend on them.
#define CPPHTTPLIB_OPENSSL_SUPPORT
#define CPPHTTPLIB_ZLIB_SUPPORT
#define CPPHTTPLIB_BROTLI_SUPPORT
#include <httplib.h>
#include <zlib.h>

#include <thread>

namespace engine {

// Kept out of the header, so that those who use the server need neither the HTTP library nor its
// build options.
struct TestServer::Inner {
    httplib::Server server;
    std::thread thread;
};

TestServer::TestServer() : inner_(std::make_unique<Inner>()) {
    using httplib::Request, httplib::Response;
    httplib::Server& server = inner_->server;
    // The server takes over the pool and deletes it. With sixteen threads a handler that sleeps
    // does not hold up the other requests.
    server.new_task_queue = [] { return new httplib::ThreadPool(16); };
    // Answers with method, content type and body, parted by blanks. A plain GET has neither of the
    // last two and gives "GET" with two blanks behind it.
    const auto echo = [](const Request& asked, Response& answer) {
        answer.set_header("X-Key", asked.get_header_value("access-key"));
        answer.set_content(asked.method + " " + asked.get_header_value("Content-Type") + " " + asked.body,
                           "text/plain");
    };
    server.Get("/echo", echo);
    server.Post("/echo", echo);
    server.Put("/echo", echo);
    server.Delete("/echo", echo);
    // Must stand before the pattern below, which matches this path too: the first match answers.
    server.Get("/packed/zeros", [](const Request&, Response& answer) {  // 65 MB of them
        const std::string zeros(65 << 20, '\0');
        // This is only the upper bound. compress2 replaces it with the real length, to which the
        // text is then cut.
        uLongf length = compressBound(zeros.size());
        std::string packed(length, '\0');
        compress2(reinterpret_cast<Bytef*>(packed.data()), &length, reinterpret_cast<const Bytef*>(zeros.data()),
                  zeros.size(), Z_BEST_SPEED);
        answer.set_header("Content-Encoding", "deflate");
        answer.set_content(packed.substr(0, length), "application/octet-stream");
    });
    server.Get("/packed/(.*)", [](const Request& asked, Response& answer) {
        using namespace std::string_literals;
        // Every name but br and gzip gets the last bytes, yet is announced as asked. So "BR" is an
        // answer that does not match its header.
        const std::string how = asked.matches[1];
        answer.set_header("Content-Encoding", how);
        // The bytes contain zeros. The s behind the literals keeps their full length, where a
        // plain C string would end at the first zero.
        answer.set_content(
            how == "br"     ? "\x1b\x21\x00\xf8\x1d\x89\x71\x2c\x85\x37\xde\x23\xd4\x61\x66\x69\x74\x1a\x84\xa5"
                              "\x8c\x4d\xb1\xcd\x05\x51\xb1\x80\x38\x45\x2c"s
            : how == "gzip" ? "\x1f\x8b\x08\x00\x00\x00\x00\x00\x02\x03\x2b\xc9\xcc\x49\x2d\x56\x48\x4b\xcc\xc9"
                              "\xd1\x51\x28\xc1\xca\x06\x00\xa5\x47\x37\x87\x22\x00\x00\x00"s
                            : "\x78\xda\x2b\xc9\xcc\x49\x2d\x56\x48\x4b\xcc\xc9\xd1\x51\x28\xc1\xca\x06\x00\xd7"
                              "\x19\x0c\x39"s,
            "application/octet-stream");  // the server packs a text by itself, once more
    });
    server.Get("/away", [](const Request&, Response& answer) { answer.set_redirect("/echo"); });
    // Leads to a host name that a test has to map to this server first.
    server.Post("/away", [](const Request&, Response& answer) { answer.set_redirect("https://songs.test/echo"); });
    // Leads to itself, so following it never arrives.
    server.Get("/round", [](const Request&, Response& answer) { answer.set_redirect("/round"); });
    server.Get("/error", [](const Request&, Response& answer) {
        answer.status = 503;
        answer.set_content("come back later", "text/plain");
    });
    // The unusual capitals and the charset make the client read the type properly instead of
    // comparing the whole header.
    server.Get("/login",
               [](const Request&, Response& answer) { answer.set_content("<html>", "Text/HTML; charset=utf-8"); });
    server.Get("/large", [](const Request&, Response& answer) {
        answer.set_content(std::string(1'000'000, 'x'), "application/octet-stream");
    });
    // Half of what it announces comes, then nothing for a while, then the connection ends.
    server.Get("/half", [](const Request&, Response& answer) {
        // The first call sends 1000 of the 2000 bytes. The next one sleeps for a second and
        // returns false, which breaks the connection off.
        answer.set_content_provider(2000, "text/plain", [](std::size_t at, std::size_t, httplib::DataSink& sink) {
            if (at == 0) return sink.write(std::string(1000, 'h').data(), 1000);
            std::this_thread::sleep_for(std::chrono::milliseconds(1000));
            return false;
        });
    });
    // The port is bound here and not on the thread, so Url() is right as soon as the constructor
    // is done.
    port_ = server.bind_to_any_port("127.0.0.1");
    inner_->thread = std::thread([this] { inner_->server.listen_after_bind(); });
    while (!server.is_running()) std::this_thread::yield();
}
TestServer::~TestServer() {
    // Stopping makes the listening call return. Without the join the thread object would end the
    // program when it is destroyed.
    inner_->server.stop();
    inner_->thread.join();
}

}  // namespace engine
