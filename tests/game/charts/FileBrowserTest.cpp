// What the browser shows of the player's drives, and what it finds by itself.
#include <fstream>

#include "../TestRun.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "game/charts/imported/FileBrowser.h"

using namespace game;
namespace fs = std::filesystem;

namespace {

constexpr std::uintmax_t kMegabyte = 1024 * 1024;

struct Browsing : TestRun {
    Browsing() {
        for (const char* drive : {"phone", "card", "stick"}) fs::create_directories(folder + "/" + drive);
        // The list is untidy on purpose: one drive ends in a slash, and the double colon leaves an
        // empty entry. Three drives must still come out.
        Use(folder + "/phone/:" + folder + "/card::" + folder + "/stick");
    }
    static void Use(const std::string& drives) { engine::TheSettings().Set("storage.drives", drives); }
    static void SetPermission(const char* permission) { engine::TheSettings().Set("storage.permission", permission); }
    // The stream only creates the file, and resize_file then gives it its size without any sound
    // being written. The default of 3 MB lies within the range that is listed as a song.
    void File(const std::string& path, std::uintmax_t size = 3 * kMegabyte) const {
        const fs::path full = folder + "/" + path;
        fs::create_directories(full.parent_path());
        std::ofstream(full).flush();
        fs::resize_file(full, size);
    }
    // Listing and searching go on over several frames, so the names are read only after forty of
    // them.
    std::string Shown() {
        Frames(40);
        std::string names;
        for (const auto& file : browser.listFileData) names += (names.empty() ? "" : ", ") + file.name;
        return names;
    }
    void OnFound() { ++found; }
    FileBrowser& browser = FileBrowser::Instance();
    int found = 0;
};

}  // namespace

TEST_F(Browsing, GoesThroughDrivesAndFolders) {
    File("phone/Music/Moon.mp3");
    File("phone/Music/Old/Sun.mp3");
    browser.GoToRoot();
    EXPECT_EQ(Shown(), "Internal Storage, External Storage, External Storage 2");
    EXPECT_TRUE(browser.IsRoot());

    // Blanks around the path and a slash at its end do no harm. The second call arrives while this
    // folder is still being read and is ignored; otherwise the empty card would be shown.
    browser.SetCurrentPath(" " + browser.listFileData[0].path + "/ ");
    browser.SetCurrentPath(folder + "/card");  // comes too early
    EXPECT_EQ(Shown(), "Music");
    browser.SetCurrentPath(browser.listFileData[0].path);
    EXPECT_EQ(Shown(), "Moon.mp3, Old");
    // A folder that does not exist changes neither the list nor the place, so going up still leads
    // from Music to the phone.
    browser.SetCurrentPath(folder + "/nowhere");
    EXPECT_EQ(Shown(), "Moon.mp3, Old");
    browser.OnUpButtonPressed();
    EXPECT_EQ(Shown(), "Music");
    browser.OnUpButtonPressed();
    EXPECT_TRUE(browser.IsRoot());

    browser.SetCurrentPath(folder + "/phone");
    // Going to the root drops the reading in progress, so the next path is accepted at once,
    // unlike the early one above.
    browser.GoToRoot();  // in the midst of it
    browser.SetCurrentPath(folder + "/phone/Music");
    EXPECT_EQ(Shown(), "Moon.mp3, Old");
}

TEST_F(Browsing, ShowsOnlyWhatMayBeASong) {
    // A song has at least 1 MB and less than 11 MB, and its extension may be in capitals. Among
    // folders, com.maker.game is left out while .hidden and v1.2 stay, so a dot alone does not
    // hide a folder.
    File("phone/a little less.mp3", kMegabyte - 1);
    File("phone/b least.mp3", kMegabyte);
    File("phone/c MOST.MP3", 11 * kMegabyte - 1);
    File("phone/d a little more.mp3", 11 * kMegabyte);
    File("phone/e picture.png");
    File("phone/f game.app");
    File("phone/com.maker.game/sound.mp3");
    File("phone/.hidden/g.mp3");
    File("phone/v1.2/h.mp3");
    browser.SetCurrentPath(folder + "/phone");
    EXPECT_EQ(Shown(), ".hidden, b least.mp3, c MOST.MP3, v1.2");
}

TEST_F(Browsing, FindsSongsOnAllDrives) {
    File("phone/A/deep/down/one.mp3");
    File("phone/Music/two.mp3");
    File("phone/.hidden/no.mp3");
    File("phone/com.maker.game/no.mp3");
    File("phone/Game.app/no.mp3");
    File("card/Download/three.mp3");
    // Both links lead back to folders above them. A search that followed them would go round in
    // circles or find songs twice.
    fs::create_directory_symlink(folder + "/phone", folder + "/phone/A/round and round");
    fs::create_directory_symlink(folder, folder + "/card/out");
    for (int i = 0; i < 2; ++i) {
        browser.StartSearch({this, &Browsing::OnFound});
        EXPECT_TRUE(browser.IsSearching());
        // The song three folders down comes last, although its drive is the first. Unlike
        // browsing, the search passes over .hidden.
        EXPECT_EQ(Shown(), "two.mp3, three.mp3, one.mp3");
        EXPECT_FALSE(browser.IsSearching());
        EXPECT_EQ(found, i + 1);
    }
    browser.StartSearch({this, &Browsing::OnFound});
    // A stopped search leaves an empty list and does not call back, so the count stays at 2.
    browser.StopSearchFiles();
    EXPECT_EQ(Shown(), "");
    EXPECT_EQ(found, 2);
}

TEST_F(Browsing, AsksForThePermissionOnce) {
    using enum FileBrowser::Permission;
    EXPECT_EQ(FileBrowser::CheckPermission(), Granted);
    SetPermission("Denied");
    // The same setting reads as ShouldAsk until a request has been made and as Denied afterwards,
    // so the browser remembers having asked.
    EXPECT_EQ(FileBrowser::CheckPermission(), ShouldAsk);
    EXPECT_EQ(FileBrowser::RequestPermission(), Denied);
    EXPECT_EQ(FileBrowser::CheckPermission(), Denied);
    SetPermission("ShouldAsk");
    EXPECT_EQ(FileBrowser::RequestPermission(), Granted);
    EXPECT_EQ(engine::ThePreferences().Int("FileBrowserPermission"), 1);
}
