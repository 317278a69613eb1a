/*
 * Feeds typed lines to the console and checks its answers, its help texts and the wipe of the
 * player's data. The fixture registers lambdas with their parameter names; a line is matched by
 * command name, whatever its case, and then by whether its words fit the parameters. Failures come
 * back as ERROR texts in place of an answer.
 */
#include "../TestRun.h"
#include "game/devtools/console/ConsoleCommands.h"
#include "game/devtools/console/DataWipe.h"
#include "platform/servers/Routes.h"

using namespace game;

namespace {

struct ConsoleTest : TestRun {
    ConsoleTest() {
        ConsoleCommands::AddCommandProvider({
            Operation(
                "coin", [this](int rb) { coins += rb; }, {"rb"}, "coin"),
            Operation(
                "Auto", [](int on) { return "auto " + std::to_string(on); }, {"auto"}, "", "1 or 0"),
            Operation("Auto", [] { return std::string("auto"); }),
            Operation("say", [](std::string a, std::string b) { return a + "|" + b; }, {"a", "b"}),
            Operation("sum", [](std::vector<int> all) { return std::to_string(all.at(0) + all.at(1)); }, {"all"}),
        });
        ConsoleCommands::AddClass("Open",
                                  {Operation("play", [](std::string song) { return "plays " + song; }, {"song"})});
    }
    int coins = 0;
};

}  // namespace

TEST_F(ConsoleTest, RunsTheFirstOperationThatFits) {
    // A command in square or curly brackets runs first and its answer counts as one word: say gets
    // "auto 1" and "x|y" and joins them to "auto 1|x|y". A quote that is never closed stays in its
    // word as an ordinary character.
    const std::pair<const char*, const char*> lines[] = {
        {"  ", ""},
        {"COIN +5", ""},
        {"auto", "auto"},
        {"auto 0", "auto 0"},
        {R"(say "a \"b\" c" "")", R"(a "b" c|)"},
        {"say [auto 1] {say x y}", "auto 1|x|y"},
        {R"(say "open b)", R"("open|b)"},
        {"coin (5) 6", ""},
        {"sum (2 3)", "5"},
        {"open.play ode", "plays ode"},
        {"coin", R"(ERROR: Could not find matching parameter list for command "coin" with parameters [].)"},
        {"coin 5 6", R"(ERROR: Could not find matching parameter list for command "coin" with parameters [5 6].)"},
        {"auto x", R"(ERROR: Could not find matching parameter list for command "auto" with parameters [x].)"},
        {"nothing 1", R"(ERROR: Unknown command "nothing")"},
        {"open.shop x", R"(ERROR: Unknown command "open.shop")"},
        {"say [nothing] x", R"(ERROR: Unknown command "nothing")"},
    };
    for (const auto& [line, answer] : lines) EXPECT_EQ(ConsoleCommands::ExecuteCommand(line), answer) << line;
    // COIN +5 and coin (5) 6 add five each; the lines that end in an error add nothing.
    EXPECT_EQ(coins, 10);
}

TEST_F(ConsoleTest, ListsItsOperations) {
    const std::string line(89, '-');
    EXPECT_EQ(ConsoleCommands::GetCommandHelp("auto"),
              line + "\n> Auto (Int32 auto)\n> \n> 1 or 0\n\n> Auto()\n> \n" + line + "\n");
    EXPECT_EQ(ConsoleCommands::GetCommandHelp("x"), "Command \"x\" not found.");
    EXPECT_TRUE(ConsoleCommands::GetAllCommandHelps().starts_with(std::string(23, '-') + "\n> Auto (Int32 auto)"));
}

TEST_F(ConsoleTest, AWipeLeavesOnlyWhatTheServersKnowAndFollowsNoLink) {
    const std::filesystem::path elsewhere = folder + "-elsewhere";
    std::filesystem::create_directories(elsewhere / "kept");
    std::filesystem::create_directories(folder + "/songs/deep");
    // The link leads out of the data folder, so a wipe that followed it would delete the kept
    // folder.
    std::filesystem::create_directory_symlink(elsewhere, folder + "/link");
    engine::TheDataFolder().Write("profile", "coins");
    platform::servers::State()["party"] = "knows the player";
    platform::servers::SaveState();
    ClearAllData();
    // A late save between the wipe and the next run must not bring the old data back.
    engine::TheDataFolder().Write("profile", "written back");
    Frames(2);
    NextRun();
    EXPECT_FALSE(engine::TheDataFolder().Has("profile"));
    EXPECT_FALSE(std::filesystem::exists(folder + "/songs"));
    EXPECT_EQ(platform::servers::State().value("party", ""), "knows the player");
    EXPECT_TRUE(std::filesystem::exists(elsewhere / "kept"));
    // Called directly on a folder outside the game's data, this has to leave everything in place.
    DeleteAllFilesAndFolders(elsewhere);  // not ours
    EXPECT_TRUE(std::filesystem::exists(elsewhere / "kept"));
    std::filesystem::remove_all(elsewhere);
}
