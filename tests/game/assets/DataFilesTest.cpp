// Files of the data folder, plain and encoded.
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>

#include "AssetRun.h"
#include "engine/base/math/Random.h"
#include "engine/files/FileWriter.h"
#include "game/assets/files/Decompression.h"
#include "game/assets/files/Encryption.h"
#include "game/assets/files/GenericSaveLoad.h"

using namespace game;

namespace {

struct Save {
    int number = 0;
    std::map<std::string, int> stars{{"first", 1}};
    std::string text;
    DESCRIBED(Save, number, stars, text)
};

struct DataFiles : AssetRun {
    // Saves again and again, counting on from what the file holds, and reports each save once it is on the disk.
    [[noreturn]] static void SaveUntilKilled(int pipe) {
        for (Save save = *GenericSaveLoad::LoadObjectFromFile<Save>("save");;) {
            save.text.assign(100'000, static_cast<char>('a' + ++save.number % 26));
            GenericSaveLoad::SaveObjectToFile(save, "save");
            engine::TheFileWriter().Flush();
            (void)!write(pipe, &save.number, sizeof save.number);
        }
    }
};

}  // namespace

TEST_F(DataFiles, KillingTheProgramDuring200SavesNeverLosesOne) {
    engine::Random chance(7);
    for (int saved = 0; saved < 200;) {
        TestRun::NextRun();  // no thread may be left behind by the fork
        int ends[2];
        ASSERT_EQ(pipe(ends), 0);
        const pid_t child = fork();
        if (child == 0) SaveUntilKilled(ends[1]);
        close(ends[1]);
        for (int saves = chance.Int(1, 8); saves > 0; --saves) ASSERT_GT(read(ends[0], &saved, sizeof saved), 0);
        usleep(static_cast<useconds_t>(chance.Int(0, 4000)));
        kill(child, SIGKILL);
        while (read(ends[0], &saved, sizeof saved) > 0) {}
        close(ends[0]);
        waitpid(child, nullptr, 0);

        const auto found = GenericSaveLoad::LoadObjectFromFile<Save>("save");
        ASSERT_TRUE(found);
        ASSERT_GE(found->number, saved);
        ASSERT_TRUE(found->text == std::string(100'000, static_cast<char>('a' + found->number % 26)));
    }
}

TEST_F(DataFiles, ADamagedByteLosesNothing) {
    engine::TheDataFolder().Lock();
    engine::LogCapture log;
    const auto flipAByteOf = [](const std::string& file) {
        std::string text = *engine::TheDataFolder().Read(file);
        text[text.size() / 2] ^= 0x15;
        engine::TheDataFolder().Write("damaged", text);
        engine::TheFileWriter().Flush();
        std::filesystem::rename(engine::TheDataFolder().PathOf("damaged"), engine::TheDataFolder().PathOf(file));
    };
    for (const int number : {1, 2}) {
        GenericSaveLoad::SaveObjectToFile(Save{number, {}, std::string(50, 'x')}, "save");
        engine::TheFileWriter().Flush();
    }
    for (const std::string aside : {"save.unreadable", "save.unreadable2", "save.unreadable3"}) {
        flipAByteOf("save");
        if (aside.ends_with('2')) flipAByteOf(".save.copy");  // there is another one
        // The last time the disk is full: what is to take the place of the save cannot be written.
        if (aside.ends_with('3')) std::filesystem::create_directories(folder + "/.save.new/full");
        const auto found = GenericSaveLoad::LoadSavedObject<Save>("save");
        ASSERT_TRUE(found) << aside;
        EXPECT_EQ(found->number, 2);
        EXPECT_TRUE(engine::TheDataFolder().Has(aside));
        engine::TheFileWriter().Flush();
        EXPECT_TRUE(std::filesystem::exists(folder + "/save")) << aside;
    }
}

TEST_F(DataFiles, WithAPasswordAreReadInBothDialects) {
    FileUtilities::SerializeObjectToFile(Save{7, {{"second", 2}}, "Đường"}, "a/b/save", "moon");
    const auto full = FileUtilities::DeserializeObjectFromFile<Save>("a/b/save", "moon");
    EXPECT_EQ(FileUtilities::JsonSerialize(*full), R"({"number":7,"stars":{"second":2},"text":"Đường"})");
    Author("GameCachedData/save", *FileUtilities::LoadFile("a/b/save") + "\n");
    const auto plain = FileUtilities::DeserializeObjectFromResourceWithoutDictionary<Save>("save", "moon");
    EXPECT_EQ(plain->number, 7);
    EXPECT_EQ(plain->stars, Save().stars);

    engine::LogCapture log;
    EXPECT_FALSE(FileUtilities::DeserializeObjectFromFile<Save>("a/b/save", "sun"));
    EXPECT_TRUE(log.Has("Failed to de-serialize object for file a/b/save"));
    EXPECT_ANY_THROW(FileUtilities::DeserializeObjectFromFileWithoutDictionary<Save>("a/b/save", "sun"));
    EXPECT_FALSE(FileUtilities::DeserializeObjectFromFile<Save>("gone", "moon"));
    EXPECT_TRUE(log.Has("gone not exist, returning null"));
}

TEST_F(DataFiles, AreOneFileByEitherPathAndSayWhenTheyCannotBe) {
    const std::string full = *FileUtilities::SaveFile("old", "note");
    FileUtilities::SaveFile("new", full, true);
    EXPECT_EQ(FileUtilities::LoadFile("note"), "new");
    engine::TheFileWriter().Flush();

    engine::LogCapture log;
    EXPECT_FALSE(FileUtilities::SaveFile("text", "note/inside"));
    EXPECT_TRUE(log.Has("Error while saving a file: "));
    // Nobody may make a folder there. The file can be read all the same, until the game ends.
    EXPECT_TRUE(FileUtilities::SaveFile("a song", "/proc/Downloads/1", true));
    engine::TheFileWriter().Flush();
    EXPECT_EQ(FileUtilities::LoadFile("/proc/Downloads/1", true), "a song");

    FileUtilities::DeleteFile(full, true);
    EXPECT_FALSE(FileUtilities::IsFileExist("note"));
    EXPECT_EQ(FileUtilities::SanitizeFileName("Đường/xa..."), "Duong_xa_");
}

TEST_F(DataFiles, TextsComeBackAndPlainOnesPassThrough) {
    GenericSaveLoad::SaveObjectToFile(std::string("a \"b\""), "text");
    EXPECT_EQ(GenericSaveLoad::LoadTextFromFile("text"), "a \"b\"");
    EXPECT_EQ(GenericSaveLoad::LoadTextFromFile("gone"), "");
    engine::LogCapture log;
    EXPECT_EQ(FileUtilities::DecodeData("{\"a\":1}"), "{\"a\":1}");
    EXPECT_EQ(Encryption::DecryptNetworkMessage("{}", "key"), "");
}

TEST_F(DataFiles, PackedOnesAreUnpackedOrRefused) {
    const std::string_view gzip(
        "\x1f\x8b\x08\x00\x00\x00\x00\x00\x02\x03\xcb\xcd\xcf\xcf\x03\x00\xe8\x47\xec\xe3\x04\x00\x00\x00", 24);
    const std::string_view deflate = gzip.substr(10, 6), brotli("\x8b\x01\x80moon\x03", 8);
    EXPECT_EQ(Decompression::DecompressGzip(gzip), "moon");
    EXPECT_EQ(Decompression::DecompressDeflate(deflate), "moon");
    EXPECT_EQ(Decompression::DecompressBrotli(brotli), "moon");
    for (const std::string_view bad : {gzip.substr(0, 15), std::string_view("moon"), std::string_view()}) {
        EXPECT_FALSE(Decompression::DecompressGzip(bad));
        EXPECT_FALSE(Decompression::DecompressBrotli(bad));
    }
}
