#include "game/kit/scopes/SceneContext.h"
#include "game/kit/screens/Scenes.h"
#include "game/kit/signals/SignalBusRegistration.h"
#include "game/liveops/challenge/EventChallenge.h"
#include "game/player/GlobalService.h"
#include "game/result/ISongResultProcessor.h"
#include "game/result/card/SongResultCardView.h"
#include "game/result/list/ResultSongList.h"
#include "game/songlists/suggestions/QuickPlay.h"

namespace game {

// The scope of the result scene: its signals, its card, and what its context has collected.
class ResultSceneLifetimeScope : public SceneLifetimeScope {
public:
    engine::Ref<HomeUISongResultCardView> _songResultCardView;
    DESCRIBED(ResultSceneLifetimeScope, _songResultCardView)

protected:
    void Configure(ContainerBuilder& builder) override {
        RegisterSignalBus(builder);
        DeclareSignal<AutoPlayNextSongTimerSignal>(builder);
        builder.RegisterInstance(*_songResultCardView).As<SongResultCardView>().AsSelf();
        if (QuickPlayResultSongListController::IsWanted())
            builder.Register<QuickPlayResultSongListController>(Lifetime::Scoped).As<IResultSongListController>();
        SceneLifetimeScope::Configure(builder);
    }
};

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
