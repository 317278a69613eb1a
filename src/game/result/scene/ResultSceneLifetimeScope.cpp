#include "game/kit/scopes/SceneLifetimeScope.h"
#include "game/kit/signals/SignalBusRegistration.h"
#include "game/result/card/HomeUISongResultCardView.h"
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

}  // namespace game
