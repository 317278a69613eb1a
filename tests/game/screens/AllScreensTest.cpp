#include "../TestRun.h"
#include "engine/base/json/Json.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"

#include <fstream>
#include <nlohmann/json.hpp>

namespace {

namespace fs = std::filesystem;

struct AllScreens : TestRun {
    void ExpectNoError(const fs::path& file) {
        for (const engine::LogLine& line : std::exchange(log.lines, {})) {
            EXPECT_NE(line.level, engine::LogLevel::Error) << file << ": " << line.text;
        }
    }
    engine::LogCapture log;
};

}  // namespace

// An unknown component or field, a missing picture, a dead reference or binding: all are errors of loading.
TEST_F(AllScreens, LoadWithoutAnError) {
    int loaded = 0;
    for (const char* folder : {"resources/scenes", "resources/templates", "resources/effects"}) {
        for (const auto& entry : fs::recursive_directory_iterator(folder)) {
            if (entry.path().extension() != ".json") continue;
            engine::Problems problems;
            const std::string text = (std::ostringstream() << std::ifstream(entry.path()).rdbuf()).str();
            const engine::Json json = engine::ParseJson(text, problems, entry.path().string());
            EXPECT_EQ(engine::ToText(problems), "");
            for (const engine::Json& root : json.is_array() ? json : engine::Json::array({json})) {
                loaded += engine::Template::Read(root.dump(), entry.path().string()) != nullptr;
            }
            ExpectNoError(entry.path());
        }
    }
    EXPECT_GT(loaded, 100);
}
