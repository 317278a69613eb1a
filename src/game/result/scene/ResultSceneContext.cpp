#include "game/kit/scopes/SceneContext.h"
#include "game/kit/screens/Scenes.h"
#include "game/liveops/challenge/EventChallenge.h"
#include "game/player/GlobalService.h"
#include "game/result/ISongResultProcessor.h"

namespace game {

class DefaultResultSceneInstaller : public IInstaller {
public:
    void Install(ContainerBuilder& builder) override {
        builder.Register<SongResultProcessor>(Lifetime::Scoped).As<ISongResultProcessor>();
    }
};

// Chooses who processes the result: the song challenge has an installer of its own for its plays.
class ResultSceneContext : public SceneContext {
public:
    DESCRIBED(ResultSceneContext)

protected:
    void InitSceneInstaller() override {
        Container* game = GlobalService::Instance().playmode == GAME_PLAY_MODE::SONG_CHALLENGE ? Enclosing() : nullptr;
        IInstaller* challenge =
            game ? game->TryResolve<IInstaller>({EventChallengeType::SongChallenge, Scenes::ResultUI}) : nullptr;
        installers_.push_back(challenge ? challenge : &default_);
        SceneContext::InitSceneInstaller();
    }

private:
    DefaultResultSceneInstaller default_;
};

}  // namespace game
