#pragma once
#include "PlayCourse.h"

namespace game {

// The game with a host, slow.test, that answers only when the test says so.
struct SlowHost : PlayCourse {
    struct Line : engine::Transport {
        void Send(std::shared_ptr<engine::Exchange> exchange) override { asked.push_back(std::move(exchange)); }
        std::vector<std::shared_ptr<engine::Exchange>> asked;
    };
    SlowHost() { engine::TheWeb().SetTransport(std::unique_ptr<Line>(line)); }

    static std::string Slow(const std::string& file) { return "https://slow.test/" + file; }
    engine::Exchange* Waiting(const std::string& file) const {
        for (const auto& exchange : line->asked) {
            if (exchange->url == Slow(file) && !exchange->over && !exchange->unwanted) return exchange.get();
        }
        return nullptr;
    }
    void Answer(const std::string& file, std::string bytes, std::string error = {}) {
        engine::Exchange* exchange = Waiting(file);
        ASSERT_TRUE(exchange) << "nobody waits for " << file;
        exchange->status = error.empty() ? 200 : 0;
        exchange->answer = std::move(bytes);
        exchange->error = std::move(error);
        exchange->over = true;
        Pass(0.1);
    }
    // Runs frames for so many seconds. Unlike Frames, it does not wait for answers under way.
    void Pass(double time) {
        constexpr double kFrame = 0.02;
        for (const double end = seconds + time; seconds < end; seconds += kFrame) engine::TheFrameLoop().Run(kFrame);
    }

    Line* const line = new Line;
};

}  // namespace game
