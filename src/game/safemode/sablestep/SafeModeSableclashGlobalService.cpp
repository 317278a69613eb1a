#include "game/safemode/sablestep/SafeModeSableclashGlobalService.h"

#include "engine/host/Window.h"
#include "game/safemode/kit/SafeModeGlobalEventBootstrap.h"
#include "game/safemode/kit/SmallGames.h"

namespace game::sablestep {
namespace {
engine::PerRun<engine::Ref<SafeModeSableclashGlobalService>> instance;
struct Chosen {
    safemode::SafeModeSceneName scene = safemode::SafeModeSceneName::SafeMode_Sableclash_Home;
};
engine::PerRun<Chosen> chosen;

void End() {
    engine::Window::SetFullscreen(false);  // the rest of the game has no switch for it
    if (*instance) engine::Destroy((*instance)->Owner());
}
AT_LOAD(safemode::SmallGames::WhenLeft("sablestep", &End));
}  // namespace

SafeModeSableclashGlobalService* SafeModeSableclashGlobalService::Instance() { return instance->Get(); }
safemode::SafeModeSceneName& SafeModeSableclashGlobalService::CurrentScene() { return chosen->scene; }

void SafeModeSableclashGlobalService::OnCreated() {
    SetLandscape(0);
    if (Instance()) return engine::Destroy(Owner());
    *instance = this;
    engine::TheWorld().MakePersistent(Owner());
}

// The kit's bootstrap, which each scene has, does the same whenever the app comes back, and takes the main game away.
void SafeModeSableclashGlobalService::SetLandscape(float delay) {
    if (auto* bootstrap = safemode::SafeModeGlobalEventBootstrap::Instance()) bootstrap->SetLandscape(delay);
}

}  // namespace game::sablestep
