#include "../TestRun.h"
#include "engine/base/json/Json.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "game/themes/core/ThemeSkin.h"

#include <fstream>
#include <nlohmann/json.hpp>

namespace {

namespace fs = std::filesystem;
using Texts = std::vector<std::string>;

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
    for (const char* folder : {"resources/scenes", "resources/templates", "resources/effects", "resources/themes"}) {
        for (const auto& entry : fs::recursive_directory_iterator(folder)) {
            if (entry.path().extension() != ".json" || entry.path().filename() == "catalogue.json") continue;
            engine::Problems problems;
            const std::string text = (std::ostringstream() << std::ifstream(entry.path()).rdbuf()).str();
            const engine::Json json = engine::ParseJson(text, problems, entry.path().string());
            EXPECT_EQ(engine::ToText(problems), "");
            for (const engine::Json& root : json.is_array() ? json : engine::Json::array({json})) {
                const auto read = engine::Template::Read(root.dump(), entry.path().string());
                const auto* skin = read ? read->Root().Get<game::ThemeSkin>() : nullptr;
                EXPECT_EQ(skin ? skin->Faults() : Texts(), Texts()) << entry.path();
                loaded += read != nullptr;
            }
            ExpectNoError(entry.path());
        }
    }
    EXPECT_GT(loaded, 100);
}
