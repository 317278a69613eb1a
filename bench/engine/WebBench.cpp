// As the library was built: its types depend on it.
#define CPPHTTPLIB_OPENSSL_SUPPORT
#define CPPHTTPLIB_ZLIB_SUPPORT
#define CPPHTTPLIB_BROTLI_SUPPORT
#include <benchmark/benchmark.h>
#include <httplib.h>

#include "engine/time/Clock.h"
#include "engine/time/FrameLoop.h"
#include "engine/web/Web.h"

namespace engine {
namespace {

// A hundred covers asked for in one frame. What counts is the longest frame until the last has come.
void HundredDownloads(benchmark::State& state) {
    httplib::Server server;
    server.Get("/cover", [body = std::string(200'000, 'x')](const httplib::Request&, httplib::Response& answer) {
        answer.set_content(body, "image/png");
    });
    server.new_task_queue = [] { return new httplib::ThreadPool(100); };  // one is busy as long as its connection lives
    const int port = server.bind_to_any_port("127.0.0.1");
    std::thread serving([&] { server.listen_after_bind(); });
    double longest = 0;
    for (auto _ : state) {
        int left = 100;
        for (bool first = true; left > 0; first = false) {
            const double begin = TheClock().Real();
            if (first) {
                for (int i = 0; i < 100; ++i) {
                    (void)WebRequest::Get("http://127.0.0.1:" + std::to_string(port) + "/cover")
                        ->Send([&](WebRequest& r) {
                            --left;
                            if (!r.Succeeded()) state.SkipWithError(r.Error().c_str());
                        });
                }
            }
            TheFrameLoop().Run(0.004);
            longest = std::max(longest, TheClock().Real() - begin);
            std::this_thread::sleep_for(std::chrono::milliseconds(4));
        }
    }
    state.counters["longest_frame_ms"] = longest * 1000;
    server.stop();
    serving.join();
}
BENCHMARK(HundredDownloads)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace engine
