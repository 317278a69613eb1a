#include "game/ads/progress/FSAdProgressionAdapter.h"
#include "game/kit/scopes/LifetimeScope.h"
#include "game/kit/scopes/SceneLifetimeScope.h"
#include "game/kit/signals/SignalBusRegistration.h"
#include "game/result/ISongResultProcessor.h"
#include "game/result/card/HomeUISongResultCardView.h"
#include "game/result/card/SongResultCardView.h"

namespace game {

using namespace engine;

// The scope of the result card on home. Its parent is the scope of the screen.
class SongResultLifetimeScope : public SceneLifetimeScope {
public:
    Ref<HomeUISongResultCardView> _songResultCardView;
    DESCRIBED(SongResultLifetimeScope, _songResultCardView)

protected:
    LifetimeScope* FindParent() override {
        return Owner().Parent() ? Owner().Parent()->GetAbove<LifetimeScope>() : nullptr;
    }
    void Configure(ContainerBuilder& builder) override {
        RegisterSignalBus(builder);
        DeclareSignal<SongResultReplaySignal>(builder);
        builder.Register<SongResultProcessor>(Lifetime::Singleton).As<ISongResultProcessor>();
        builder.RegisterInstance(*_songResultCardView).As<SongResultCardView>().AsSelf();
        builder.Register<FSAdProgressionAdapter>(Lifetime::Singleton).As<IInterstitialRewardAdapter>();
        SceneLifetimeScope::Configure(builder);
    }
};

}  // namespace game
