#pragma once
#include <fstream>
#include <thread>

#include "../TestRun.h"
#include "engine/files/Resources.h"
#include "engine/scene/Assets.h"

// A run with resources of its own.
struct AssetRun : TestRun {
    explicit AssetRun(const std::map<std::string, std::string>& files) {
        for (const auto& [name, text] : files) {
            const std::filesystem::path file = folder + "/resources/" + name;
            std::filesystem::create_directories(file.parent_path());
            std::ofstream(file) << text;
        }
        engine::TheResources().SetRoots({folder + "/resources"});
    }
    template <class T>
    T Await(const engine::Task<T>& task) {
        for (int i = 0; i < 5000 && !task.Done(); ++i) {
            Frames();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        if (!task.Done()) throw std::runtime_error("it does not end");
        return task.Result();
    }
};
