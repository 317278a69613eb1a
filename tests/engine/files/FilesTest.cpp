#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/fsuid.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/files/DataFolder.h"
#include "engine/files/FileWriter.h"
#include "engine/files/Preferences.h"
#include "engine/files/Resources.h"
#include "engine/files/Settings.h"
#include "engine/time/FrameLoop.h"

using namespace engine;
namespace fs = std::filesystem;

namespace {

struct Files : testing::Test {
    Files() {
        char place[] = "/tmp/filesXXXXXX";
        folder = mkdtemp(place);
        TheDataFolder().Open(folder);
    }
    ~Files() override {
        PerRunBase::EndRun();
        fs::remove_all(folder);
    }
    void NextRun() {
        PerRunBase::EndRun();
        TheDataFolder().Open(folder);
    }
    std::string OnDisk(const std::string& name) const {
        std::ifstream in(folder + "/" + name);
        return {std::istreambuf_iterator<char>(in), {}};
    }
    void Put(const std::string& name, std::string_view text) const {
        fs::create_directories(fs::path(folder + "/" + name).parent_path());
        std::ofstream(folder + "/" + name) << text;
    }
    std::string folder;
};

TEST_F(Files, ReadsSeeWhatStillWaits) {
    DataFolder& data = TheDataFolder();
    for (int i = 0; i < 200; ++i) {
        data.Write("songs/a.json", std::to_string(i));
        ASSERT_EQ(data.Read("/songs/a.json"), std::to_string(i));
        if (i % 7 == 0) data.Delete("songs/a.json");
        ASSERT_EQ(data.Has("songs/a.json"), i % 7 != 0);
    }
    data.Write(data.PathOf("songs/b.json"), "b");
    EXPECT_EQ(data.Files("songs"), (std::vector<std::string>{"songs/a.json", "songs/b.json"}));
    EXPECT_EQ(OnDisk("songs/a.json"), "199");
    EXPECT_EQ(data.Read("none"), std::nullopt);
    EXPECT_EQ(data.Read("songs/a.json/none"), std::nullopt);
    EXPECT_THROW(data.Read("songs"), std::runtime_error);
}

TEST_F(Files, NamesFromOutsideStayInside) {
    DataFolder& data = TheDataFolder();
    EXPECT_EQ(data.PathOf("../../etc/./passwd"), folder + "/etc/passwd");
    EXPECT_EQ(data.PathOf("/etc\\..\\x"), folder + "/etc/x");
    EXPECT_EQ(PathInside("cache/", ".."), "cache");
    const std::string name(150, 'x');
    const std::string one = data.PathOf(name + "ééééééééééééééééééééééééééééé1");
    const std::string other = data.PathOf(name + "ééééééééééééééééééééééééééééé2");
    EXPECT_NE(one, other);
    EXPECT_LE(one.size(), folder.size() + 201);
    EXPECT_EQ(data.PathOf(name), folder + "/" + name);
}

TEST_F(Files, WhatCannotBeWrittenIsToldAndTriedAgain) {
    LogCapture log;
    Put("wall", "");
    TheDataFolder().Write("wall/save", "kept");
    TheFileWriter().Flush();
    TheFrameLoop().Run(0.01);
    EXPECT_TRUE(log.Has("wall/save could not be written"));
    EXPECT_EQ(TheDataFolder().Read("wall/save"), "kept");
    fs::remove(folder + "/wall");
    TheFileWriter().Flush();
    EXPECT_EQ(OnDisk("wall/save"), "kept");
}

TEST_F(Files, WhatBelongsTogetherComesTogetherThoughAPartFails) {
    LogCapture log;
    int told = 0;
    TheDataFolder().Lock();
    TheFileWriter().cannotWrite += [&] { ++told; };
    Put("wall", "");
    for (const char* coins : {"1", "2"}) {
        TheDataFolder().Write("stars", coins);
        TheDataFolder().Write("wall/coins", coins);
        TheFileWriter().Flush();
        TheFrameLoop().Run(0.01);
    }
    EXPECT_EQ(told, 1);
    EXPECT_EQ(OnDisk("stars"), "2");
    PerRunBase::EndRun();  // the game ends without another try

    fs::remove(folder + "/wall");
    TheDataFolder().Open(folder);
    TheDataFolder().Lock();
    EXPECT_EQ(OnDisk("wall/coins"), "2");
    EXPECT_FALSE(fs::exists(folder + "/.together"));
}

TEST_F(Files, ANameWithLineEndsWritesNoOtherSave) {
    LogCapture log;
    TheDataFolder().Lock();
    Put("wall", "");
    TheDataFolder().Write("coins", "1");
    TheDataFolder().Write("song\ngone\ncoins\n5\n90000", "a chart");
    TheDataFolder().Write("wall/save", "");  // fails: what belongs together is left for the next start
    TheFileWriter().Flush();
    PerRunBase::EndRun();

    TheDataFolder().Open(folder);
    TheDataFolder().Lock();
    EXPECT_EQ(OnDisk("coins"), "1");
    EXPECT_EQ(OnDisk("song\ngone\ncoins\n5\n90000"), "a chart");
}

TEST_F(Files, AFolderThatCannotBeReadIsLeftAlone) {
    Put(".save.new", "half a sa");
    const fs::path closed = folder + "/lost+found";
    fs::create_directory(closed);
    fs::permissions(closed, fs::perms::none);
    fs::permissions(folder, fs::perms::all);
    const int user = setfsuid(65534);  // an administrator could read it
    TheDataFolder().Lock();
    setfsuid(static_cast<uid_t>(user));
    fs::permissions(closed, fs::perms::owner_all);
    EXPECT_FALSE(fs::exists(folder + "/.save.new"));
}

TEST_F(Files, WhatTakesLongIsMadeOnceByWhoeverNeedsIt) {
    LogCapture log;
    std::atomic<int> made = 0;
    const std::string save = folder + "/save";
    TheFileWriter().Write(save, [&] { return "made " + std::to_string(++made); });
    EXPECT_EQ(TheFileWriter().Read(save), "made 1");
    TheFileWriter().Flush();
    EXPECT_EQ(OnDisk("save"), "made 1");
    TheFileWriter().Write(save, []() -> std::string { throw std::runtime_error("no memory"); });
    TheFileWriter().Flush();
    TheFrameLoop().Run(0.01);
    EXPECT_TRUE(log.Has("save could not be made: no memory"));
    EXPECT_EQ(OnDisk("save"), "made 1");
}

// Files may grow to 64 kB only: writing more fails as it does on a full disk.
TEST_F(Files, AnUnfinishedFileTakesNobodysRoom) {
    LogCapture log;
    TheDataFolder().Lock();
    signal(SIGXFSZ, SIG_IGN);
    rlimit before{};
    getrlimit(RLIMIT_FSIZE, &before);
    const rlimit small{65536, before.rlim_max};
    setrlimit(RLIMIT_FSIZE, &small);
    TheDataFolder().Write("download", std::string(2'000'000, 'x'));
    TheDataFolder().Write("coins", "1");
    TheFileWriter().Flush();
    setrlimit(RLIMIT_FSIZE, &before);
    EXPECT_EQ(OnDisk("coins"), "1");
    EXPECT_FALSE(fs::exists(folder + "/.download.new"));
}

// Runs `play` in a child that tells by its argument when it has begun, and kills it at a random moment.
void KillAtWork(unsigned& seed, const std::function<void(const std::function<void()>&)>& play) {
    int ready[2];
    ASSERT_EQ(pipe(ready), 0);
    const pid_t child = fork();
    if (child == 0) play([&] { (void)!write(ready[1], "", 1); });
    char started;
    ASSERT_EQ(read(ready[0], &started, 1), 1);
    seed = seed * 1664525u + 1013904223u;
    usleep((seed >> 8) % 9000);
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
    close(ready[0]);
    close(ready[1]);
}

// A child saves as fast as it can: what it leaves is one of its saves, and whole.
TEST_F(Files, KillingTheProgramLeavesAWholeSave) {
    const auto save = [](int i) {
        return std::to_string(i) + std::string(static_cast<std::size_t>(30000 + i * 7), 'a' + i % 26);
    };
    unsigned seed = 12345;
    for (int round = 0; round < 25; ++round) {
        KillAtWork(seed, [&](const std::function<void()>& tellBegun) {
            FileWriter writer;
            for (int i = 0;; ++i) {
                writer.Write(folder + "/save", save(i));
                if (i == 3) tellBegun();
                if (i % 3 == 0) writer.Flush();
            }
        });
        const std::string found = OnDisk("save");
        ASSERT_FALSE(found.empty());
        ASSERT_TRUE(found == save(std::stoi(found))) << "round " << round;
    }
    EXPECT_EQ(TheDataFolder().Files(), std::vector<std::string>{"save"});
}

// What a frame earns and what it pays for that stand in two files.
TEST_F(Files, KillingTheProgramNeverSplitsAFrame) {
    unsigned seed = 54321;
    for (int round = 0; round < 25; ++round) {
        PerRunBase::EndRun();  // its threads would not follow into the child
        KillAtWork(seed, [&](const std::function<void()>& tellBegun) {
            TheDataFolder().Open(folder);
            TheDataFolder().Lock();
            int i = 0;
            TheFrameLoop().Add(Phase::Frame, [&] {
                TheDataFolder().Write("record", std::to_string(++i) + "\n");
                usleep(50);
                TheDataFolder().Write("purse", std::to_string(i) + "\n");
                TheDataFolder().Delete("debt");
            });
            for (;; usleep(200)) {
                TheFrameLoop().Run(0.01);
                if (i == 5) tellBegun();
            }
        });
        TheDataFolder().Open(folder);
        TheDataFolder().Lock();
        ASSERT_EQ(OnDisk("record"), OnDisk("purse")) << "round " << round;
        ASSERT_EQ(OnDisk(".purse.copy"), OnDisk("purse")) << "round " << round;
    }
    EXPECT_FALSE(fs::exists(folder + "/.together"));
}

// A damaged note neither keeps the game from starting nor lets it delete files.
TEST_F(Files, ADamagedNoteOfAFrameMakesWay) {
    LogCapture log;
    Put("purse", "500");
    for (const bool isFolder : {true, false}) {
        if (isFolder) fs::create_directory(folder + "/.together");
        else Put(".together", "purse\n?\n500");
        TheDataFolder().Lock();
        TheFileWriter().Flush();
        EXPECT_EQ(OnDisk("purse"), "500");
        EXPECT_FALSE(fs::exists(folder + "/.together"));
        NextRun();
    }
    Put(".together", "purse\n?\n500");
    fs::permissions(folder, static_cast<fs::perms>(0555));
    const int user = setfsuid(65534);  // may not write here
    EXPECT_NO_THROW(TheDataFolder().Lock());
    setfsuid(static_cast<uid_t>(user));
    fs::permissions(folder, fs::perms::owner_all);  // or only an administrator could remove it
}

TEST_F(Files, PreferencesRememberTheirKinds) {
    Preferences& p = ThePreferences();
    p.SetInt("stars", -3);
    p.SetFloat("volume", 0.1f);
    p.SetFloat("whole", 2);
    p.SetText("song", "Für \"Elise\"\n");
    p.SetBool("seen", true);
    p.SetInt("gone", 1);
    p.Delete("gone");
    p.Save();
    TheFileWriter().Flush();
    EXPECT_NE(OnDisk("preferences.json").find("\"stars\": -3,"), std::string::npos);
    TheFrameLoop().Add(Phase::Frame, {[&p] {
                           p.SetInt("stars", -4);
                           p.Save();
                           p.SetInt("stars", -3);
                       }});
    TheFrameLoop().Run(0.01);
    TheFileWriter().Flush();
    EXPECT_NE(OnDisk("preferences.json").find("\"stars\": -3,"), std::string::npos);
    p.SetText("late", "kept, too");
    NextRun();
    Preferences& again = ThePreferences();
    EXPECT_EQ(again.Int("stars"), -3);
    EXPECT_EQ(again.Float("volume"), 0.1f);
    EXPECT_EQ(again.Float("whole"), 2);
    EXPECT_EQ(again.Int("whole", 7), 7);
    EXPECT_EQ(again.Text("song"), "Für \"Elise\"\n");
    EXPECT_TRUE(again.Bool("seen"));
    EXPECT_FALSE(again.Has("gone"));
    EXPECT_TRUE(again.Has("late"));
    EXPECT_EQ(again.Text("gone", "?"), "?");
}

TEST_F(Files, PreferencesThatMakeNoSenseAreSetAside) {
    LogCapture log;
    for (const char* bad : {"{\"stars\": 1, \"vol", "[1]"}) {
        Put("preferences.json", bad);
        EXPECT_EQ(ThePreferences().Int("stars", 5), 5);
        ThePreferences().SetInt("stars", 2);
        NextRun();
    }
    EXPECT_TRUE(log.Has("preferences.json line 1, column"));
    EXPECT_EQ(OnDisk("preferences.json.unreadable"), "{\"stars\": 1, \"vol");
    EXPECT_EQ(OnDisk("preferences.json.unreadable2"), "[1]");
    EXPECT_EQ(ThePreferences().Int("stars"), 2);
}

TEST_F(Files, ResourcesAreFoundWithoutExtensionInAnyCase) {
    Put("made/songs/Ode.ogg", "new");
    Put("made/songs/Ode.hard.json", "hard");
    Put("written/songs/Ode.ogg", "old");
    Put("written/songs/ode.json", "chart");
    Put("written/songs/more/x.txt", "");
    Resources& r = TheResources();
    r.SetRoots({folder + "/made", folder + "/written", folder + "/none"});
    EXPECT_EQ(r.Read("Songs/ode", ".ogg"), "new");
    EXPECT_EQ(r.Read("songs/Ode"), "chart");
    EXPECT_EQ(r.Read("songs/ode.hard"), "hard");
    EXPECT_EQ(r.Read("songs/ode.ogg"), "new");
    EXPECT_EQ(r.Read("songs/od"), std::nullopt);
    EXPECT_EQ(r.Files("Songs/"), (std::vector<std::string>{"songs/Ode.hard.json", "songs/ode.json", "songs/Ode.ogg"}));
}

TEST_F(Files, SettingsComeFromTheNearestSource) {
    Put("resources/settings.json", R"({"cloud.key": "built in", "cloud.port": 80, "lanes": true, "speed": 1.5})");
    Put("settings.json", R"({"cloud.key": "mine"})");
    TheResources().SetRoots({folder + "/resources"});
    EXPECT_EQ(TheSettings().Text("cloud.key"), "mine");
    EXPECT_EQ(TheSettings().Int("cloud.port"), 80);
    EXPECT_TRUE(TheSettings().Bool("lanes"));
    EXPECT_EQ(TheSettings().Float("speed"), 1.5f);
    setenv("NOCTAVIA_CLOUD_KEY", "shell", 1);
    EXPECT_EQ(TheSettings().Text("cloud.key"), "shell");
    TheSettings().Set("cloud.key", "line");
    EXPECT_EQ(TheSettings().Text("cloud.key"), "line");
    unsetenv("NOCTAVIA_CLOUD_KEY");
    EXPECT_FALSE(TheSettings().Has("other"));
    EXPECT_EQ(TheSettings().Int("other", 4), 4);

    NextRun();
    LogCapture log;
    Put("settings.json", R"({"cloud.key": s3cret})");
    EXPECT_EQ(TheSettings().Text("cloud.key", "none"), "none");
    EXPECT_TRUE(log.Has("settings.json: line 1, column 15 makes no sense"));
    EXPECT_FALSE(log.Has("s3c"));
}

}  // namespace
