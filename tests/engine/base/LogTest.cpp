#include "engine/base/Log.h"

#include <gtest/gtest.h>

#include <thread>

#include "engine/base/PerRun.h"
#include "engine/time/FrameLoop.h"
#include "engine/time/MainQueue.h"

using namespace engine;

TEST(Log, TakesLinesOfEveryThreadAndHandsThemOutOnTheMainOne) {
    {
        LogCapture log;
        TheMainQueue();
        std::vector<std::thread> threads;
        for (int t = 0; t < 4; ++t) {
            threads.emplace_back([] {
                for (int i = 0; i < 100; ++i) LogWarning("from afar");
            });
        }
        for (int i = 0; i < 100; ++i) LogWarning("from here");
        for (std::thread& thread : threads) thread.join();
        EXPECT_EQ(log.lines.size(), 100u);
        TheFrameLoop().Run(0.01);
        EXPECT_EQ(log.lines.size(), 500u);
    }
    PerRunBase::EndRun();
}
