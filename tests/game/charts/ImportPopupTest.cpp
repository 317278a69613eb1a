// From a tap on a file to a song among the player's own.
#include "../TestRun.h"
#include "engine/files/Settings.h"
#include "engine/scene/World.h"
#include "engine/sound/WavFile.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Button.h"
#include "game/charts/imported/FileBrowsePopup.h"
#include "game/charts/imported/LocalSong.h"
#include "game/ui/LocalizationData.h"

using namespace game;

namespace {

struct ImportPopup : TestRun {
    ImportPopup() {
        std::filesystem::create_directories(folder + "/phone");
        engine::TheSettings().Set("storage.drives", folder + "/phone");
    }
    // Writes beats as a WAV file, whatever extension the name has.
    void Write(const std::string& name, int seconds) const {
        constexpr int kRate = 22050;
        // Two samples for each moment, left and right, which is why the time below uses i / 2. The
        // beat starts anew each half second and fades quickly.
        std::vector<float> sound(static_cast<std::size_t>(seconds) * kRate * 2);
        for (std::size_t i = 0; i < sound.size(); i++) {
            const double time = static_cast<double>(i / 2) / kRate;
            sound[i] = static_cast<float>(0.9 * std::exp(-12 * std::fmod(time, 0.5)) * std::sin(time * 700));
        }
        std::string error;
        engine::WavFile::Create(folder + "/phone/" + name, kRate, error)->Write(sound);
    }
    // Null while there is no message or it is switched off, so it can serve as a condition for
    // Until. Text() does not check for null, so ask for Message() first.
    static engine::Entity* Message() {
        auto* popup = engine::TheWorld().FindAny<MessagePopup>();
        return popup && popup->Owner().Active() ? &popup->Owner() : nullptr;
    }
    static std::string Text() { return Message()->Find("Frame/Text")->Get<engine::Label>()->text; }
    void Tap(engine::Entity& object, const char* button) {
        object.Find(button)->Get<engine::Button>()->Click();
        Frames(30);
    }
    // The list fills over several frames, so the row is waited for. If it never comes, the ASSERT
    // leaves only this helper, and the test itself goes on.
    void TapRow(const std::string& name) {
        ASSERT_TRUE(Until([&] { return Row(name) != nullptr; })) << name;
        Row(name)->Get<engine::Button>()->Click();
    }
    // Looks only at the cells on show, so a row scrolled out of view is not found.
    static engine::Entity* Row(const std::string& name) {
        auto* popup = engine::TheWorld().FindAny<FileBrowsePopup>();
        if (!popup || !popup->IsStarted) return nullptr;
        for (const engine::ListCell* cell : popup->listFileItem->Shown())
            if (cell->Owner().Find("Name")->Get<engine::Label>()->text == name) return &cell->Owner();
        return nullptr;
    }
    static void Open() { SV_Root::Instance().LoadPopupClean("FileBrowsePopup", {}, false, 0); }
};

}  // namespace

TEST_F(ImportPopup, BringsASongAlongOnce) {
    // 31 seconds are enough for a song and 20 are too few. The percent sign and the hash must come
    // through unchanged into the messages and the song's name.
    Write("100% #1.mp3", 31);
    Write("short.mp3", 20);
    const auto& songs = LocalSong::LocalSongPackData().songDataItems;
    const engine::LogCapture quiet;
    Open();
    TapRow("Internal Storage");
    TapRow("short.mp3");
    ASSERT_TRUE(Until(Message));
    EXPECT_EQ(Text(), "short.mp3");
    Frames(30);
    Tap(*Message(), "Frame/Buttons/Import");
    // Question and refusal use the same kind of popup, so the text has to be compared to know
    // which one is up.
    ASSERT_TRUE(Until([] { return Message() && Text() == LocalizationData::Get("788"); }));
    Frames(30);
    Tap(*Message(), "Frame/Buttons/Ok");
    EXPECT_TRUE(songs.empty());

    // The refusal left the browser open in the same folder, so the next file can be tapped right
    // away.
    TapRow("100% #1.mp3");
    ASSERT_TRUE(Until([] { return Message() && Text() == "100% #1.mp3"; }));
    Frames(30);
    Tap(*Message(), "Frame/Buttons/Import");
    ASSERT_TRUE(Until([&] { return songs.size() == 1; }));
    EXPECT_EQ(songs[0]->songName, "100% #1");
    EXPECT_TRUE(Until([] { return !SV_Root::Instance().HavePopup(); }));

    Frames(60);
    Open();
    // The drive is not tapped this time: the browser opens in the folder it was last in. For a
    // song already imported the message comes straight after the tap, without the question, and
    // the list stays at one.
    TapRow("100% #1.mp3");
    ASSERT_TRUE(Until([] { return Message() && Text() == LocalizationData::Get("791"); }));
    EXPECT_EQ(songs.size(), 1u);
}
