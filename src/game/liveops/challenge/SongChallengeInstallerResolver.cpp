#include "game/kit/scopes/SceneContext.h"
#include "game/kit/screens/Scenes.h"
#include "game/liveops/challenge/EventChallenge.h"

namespace game {

// Lets a scene's context find the challenge's installer for that scene.
class SongChallengeInstallerResolver : public MonoInstallerResolver {
public:
    Scenes scene = Scenes::MergeSceneUI_3;

    std::vector<IInstaller*> ResolveInstallers(Container& enclosing) override {
        IInstaller* installer = enclosing.TryResolve<IInstaller>({EventChallengeType::SongChallenge, scene});
        return installer ? std::vector{installer} : std::vector<IInstaller*>();
    }
    DESCRIBED(SongChallengeInstallerResolver, scene)
};

}  // namespace game
