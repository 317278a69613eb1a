#include "../TestRun.h"
#include "engine/host/Journal.h"
#include "game/kit/actions/ActionSystem.h"
#include "game/kit/actions/SongActions.h"

using namespace game;

namespace {

struct Songs : ISongActions {
    bool HasSong(const std::string& id) const override { return id == "12"; }
    bool Play(const std::string&, const std::string& f) override { return from = f, !playing; }
    void Unlock(const std::string&) override { unlocked = true; }
    void Preview(const std::string&) override {}
    std::string from;
    bool playing = false, unlocked = false;
};

struct Actions : TestRun {
    char Do(const std::string& json, const std::string& placement = "") {
        told = '?';
        const auto action = ActionSystem::GenerateAction(json, placement);
        if (!action) return '0';
        action->Run([this] { told = '+'; }, [this] { told = '-'; });
        return told;
    }
    std::shared_ptr<Songs> songs = std::make_shared<Songs>();
    char told = '?';
    engine::LogCapture log;
};

}  // namespace

TEST_F(Actions, CommandsAreUnderstoodOrRefused) {
    engine::TheJournal().Keep();
    EXPECT_EQ(Do(R"({"type": "OPENURL", "param": {"url": "https://noctavia.example"}})"), '+');
    EXPECT_TRUE(engine::TheJournal().Has("https://noctavia.example"));
    EXPECT_EQ(Do(R"({"type": "3", "param": {"url": "file:///etc/passwd"}})"), '-');
    EXPECT_EQ(Do(R"({"type": "openstore"})"), '+');
    EXPECT_EQ(Do("{}"), '0');
    EXPECT_EQ(Do("{"), '0');
    EXPECT_EQ(Do(R"({"type": "Dance"})"), '0');
    EXPECT_EQ(Do(R"({"type": "RewardNextSong"})"), '0');
    EXPECT_TRUE(log.Has("[AS] Cant get action for type: RewardNextSong"));
    EXPECT_EQ(ActionSystem::GenerateAction(R"({"type": "OpenStore"})")->GetID(), "3");
    EXPECT_NE(ActionSystemLogs::CurrentLogs().find("Run success action ID0"), std::string::npos);

    bool failed = false;
    const auto throws = [] { throw std::runtime_error("oh"); };
    ActionSystem::ExecuteAction(R"({"type": 3, "param": {"url": "http://a.b"}})", throws, [&] { failed = true; });
    EXPECT_TRUE(failed);
}

TEST_F(Actions, Songs) {
    const std::string play = R"({"type": "PlaySong", "param": {"songID": "12"}})";
    EXPECT_EQ(Do(play), '-');
    EXPECT_TRUE(log.Has("[AS] null config songdata"));
    ISongActions::Current() = songs;
    EXPECT_EQ(Do(play, "igpopup"), '+');
    EXPECT_EQ(songs->from, "trial.igpopup");
    EXPECT_EQ(Do(R"({"type": "PlaySong", "param": {"songID": "13"}})"), '-');
    songs->playing = true;
    EXPECT_EQ(Do(R"({"type": "PlaySongAndUnlock", "param": {"songID": "12"}})", "igpopup"), '-');
    EXPECT_EQ(songs->from, "igpopup");
    EXPECT_TRUE(songs->unlocked);
}

TEST_F(Actions, Navigation) {
    const auto command = [](const std::string& path) {
        return R"({"type": "NAVIGATE", "param": {"path": ")" + path + R"("}})";
    };
    EXPECT_EQ(Do(command("HOME")), '-');
    EXPECT_EQ(Do(command("home")), '-');
    for (const auto& [path, description] : {std::pair("HOME", "home"),
                                            {"HOME/x", "home.song"},
                                            {"QUEST/x", "mission"},
                                            {"DISCOVERY", "discover"},
                                            {"DISCOVERY/ALBUM", "discover.album_all"},
                                            {"DISCOVERY/GENRE/x", "discover.genre_single"},
                                            {"SHOP", ""}}) {
        EXPECT_EQ(ActionSystem::GenerateAction(command(path))->GetDescription(), description);
    }
}
