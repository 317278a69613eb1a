#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <regex>

namespace fs = std::filesystem;

// What two small games share lies in the kit.
TEST(SmallGameFolders, IncludeTheKitAndNeverEachOther) {
    const std::regex other(R"(#include "game/safemode/(\w+)/)");
    for (const fs::directory_entry& file : fs::recursive_directory_iterator("src/game/safemode")) {
        if (!file.is_regular_file()) continue;
        const std::string game = *std::next(file.path().begin(), 3);
        std::ifstream source(file.path());
        for (std::string line; std::getline(source, line);) {
            std::smatch included;
            if (!std::regex_search(line, included, other)) continue;
            EXPECT_TRUE(included[1] == game || included[1] == "kit") << file.path() << ": " << line;
        }
    }
}
