// Scenes that come in a bundle when the player first goes there.
#include "../assets/AssetRun.h"
#include "engine/scene/Scenes.h"
#include "game/app/loading/RemoteScenes.h"
#include "game/app/loading/SceneLoadingScreen.h"
#include "game/assets/Resources2.h"
#include "game/assets/bundles/BundleFormat.h"
#include "game/assets/files/Encryption.h"
#include "game/ui/views/SV_Root.h"

using namespace game;

namespace {

struct RemoteScenes : AssetRun {
    RemoteScenes() {
        const std::string lobby = BundleFormat::Pack({{"Lobby", "template", R"({ "SSRoot": {} })"}});
        Serve("scenes/lobby", lobby);
        Serve("Android", BundleFormat::Pack({{"assetbundlemanifest", "text",
                                              R"({ "scenes/lobby": { "hash": ")" + Encryption::GetMD5Hash(lobby) +
                                                  R"(", "dependencies": [] } })"}}));
        Loader().Initialize();
        Resources2::Api().config.urlConfig.assetBundleFullURL = "https://bundles.noctavia.example/";
        Scenes().SceneDict = {{game::Scenes::Lobby, true, true}};
    }
    void Serve(const std::string& name, std::string archive) {
        BundleFormat::Crypt(archive, name);
        server.files[name.substr(name.rfind('/') + 1) + ".z"] = BundleFormat::Compress(archive);
    }
    static RemoteSceneConfig& Scenes() { return *RemoteSceneManager::Instance()._config; }
};

}  // namespace

TEST_F(RemoteScenes, AreFetchedBehindAPopupAndThenThere) {
    RemoteSceneManager& remote = RemoteSceneManager::Instance();
    EXPECT_FALSE(engine::Scenes::Has("Lobby"));
    server.isSlow = true;
    const engine::Task<bool> loading = remote.LoadRemoteScene(game::Scenes::Lobby);
    for (int i = 0; i < 200 && !SV_Root::Instance().HavePopup(); ++i) {
        Frames();
        if (i < 50) server.Answer();
    }
    EXPECT_EQ(SV_Root::Instance().CurrentPopup(), "SceneLoadingScreen");
    server.isSlow = false;
    server.Answer();
    EXPECT_TRUE(Await(loading));
    EXPECT_TRUE(engine::Scenes::Has("Lobby"));
    Frames(60);
    EXPECT_FALSE(SV_Root::Instance().HavePopup());
    remote.UnloadRemoteScene(game::Scenes::Lobby);
    EXPECT_TRUE(Await(remote.LoadRemoteScene(game::Scenes::Lobby)));
}

TEST_F(RemoteScenes, ThatCannotBeHadAreSaidToBeMissing) {
    server.files.erase("lobby.z");
    EXPECT_FALSE(Await(RemoteSceneManager::Instance().LoadRemoteScene(game::Scenes::Lobby)));
    Frames(60);
    EXPECT_FALSE(SV_Root::Instance().HavePopup());
}
