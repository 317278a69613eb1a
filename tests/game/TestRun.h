#pragma once
#include <gtest/gtest.h>
#include <stdlib.h>

#include <filesystem>
#include <thread>

#include "../Await.h"
#include "engine/base/Log.h"
#include "engine/files/DataFolder.h"
#include "engine/scene/World.h"
#include "engine/time/Clock.h"
#include "engine/time/Errand.h"
#include "engine/time/FrameLoop.h"

// A run of the game for one test: with a data folder of its own and real time that passes with the frames.
struct TestRun : testing::Test {
    TestRun() {
        char place[] = "/tmp/noctaviaXXXXXX";
        folder = mkdtemp(place);
        Begin();
    }
    ~TestRun() override {
        End();
        std::filesystem::remove_all(folder);
    }
    void Begin() {
        engine::TheDataFolder().Open(folder);
        engine::TheClock().real = [this] { return seconds; };
        engine::TheClock().realWithSleep = [this] { return seconds + slept; };
    }
    static void End() {  // as a host does: objects go while all that they use is still there
        for (const engine::Ref<engine::Entity> root : engine::TheWorld().Roots()) {
            if (root) engine::Destroy(*root);
        }
        engine::PerRunBase::EndRun();
    }
    void NextRun() {
        End();
        Begin();
    }
    void Frames(int count = 1, double length = 1.0 / 60) {
        for (int i = 0; i < count; ++i) {
            // As without a window: what goes on outside the frames takes real time.
            if (engine::Errand::UnderWay()) std::this_thread::sleep_for(std::chrono::duration<double>(length));
            seconds += length;
            engine::TheFrameLoop().Run(length);
        }
    }
    template <class Test>
    bool Until(Test isSo) {
        return Await(isSo, [this] { Frames(); });
    }

    std::string folder;
    double seconds = 0, slept = 0;
};
