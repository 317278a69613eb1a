#include "game/app/MainGame.h"

#include "engine/host/App.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Task.h"
#include "game/app/SceneManager.h"
#include "game/app/scopes/GameRootLifetimeScope.h"
#include "game/app/stack/SSAutoSceneManager.h"
#include "game/app/stack/SSSceneManager.h"
#include "game/audio/AudioEffectManager.h"
#include "game/audio/PlaySongPreviewManager.h"
#include "game/kit/screens/MergeSceneType.h"
#include "game/ui/images/ImageFactory.h"
#include "game/ui/views/SV_Root.h"

namespace game {
namespace {

engine::PerRun<engine::Ref<engine::Entity>> cover;

engine::Task<> OpenHomeLater() {
    co_await engine::Until(&GameRootLifetimeScope::IsThere);
    engine::TheApp().frameRate = 0;  // the display's
    if (engine::Scenes::Has("MainMenu_OP3")) SceneManager::LoadMenuFirst({});
    const auto uncover = [](SSController&) {
        if (*cover) engine::Destroy(**cover);
    };
    SceneManager::OpenScene(Scenes::MergeSceneUI_3, MergeSceneType::HOME, false, false, uncover);
}

}  // namespace

bool MainGame::IsThere() { return SSSceneManager::Instance() != nullptr; }

void MainGame::Leave() {
    const bool wasThere = IsThere();
    if (wasThere) {
        AudioEffectManager::Instance().StopBG(false);
        PlaySongPreviewManager::Instance().Reset();
    }
    if (SV_Root* views = SV_Root::Known()) engine::Destroy(views->Owner());
    if (auto* stack = engine::TheWorld().FindAny<SSAutoSceneManager>(engine::Inactive::Include)) {
        engine::Destroy(stack->Owner());
    }
    if (wasThere) ImageFactory::ClearTextureData();  // home fetches the covers that it shows
    // Without a scene stack this only says where the player is.
    if (wasThere) SceneManager::OpenScene(Scenes::SafeMode_GameSelection, {}, false, true);
}

void MainGame::ReturnHome(engine::Entity& shown) {
    engine::TheWorld().MakePersistent(shown);
    *cover = shown;
    if (IsThere()) OpenHome();
    else engine::TheScenes().Load("ScenesManager", engine::SceneMode::Additive);
}

void MainGame::OpenHome() { OpenHomeLater(); }

}  // namespace game
