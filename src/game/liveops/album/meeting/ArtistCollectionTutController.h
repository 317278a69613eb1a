#pragma once
#include "engine/time/CancelToken.h"
#include "engine/time/Task.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/signals/SubscriptionBag.h"

namespace game {

class Container;
class IArtistCollectionManager;
class SignalBus;
struct OnCollectionAnnouncePopupClose;
struct SongResultCardOnAnimationComplete;
struct TutorialConfiguration;

// Brings the album's announcement at the start of the game and after a result's card, and leads on to the first pack. A
// tour ends with its screen, so it goes on at home. Who leaves it is led again in the next run, until the pack is open.
class ArtistCollectionTutController : public engine::Object {
public:
    ArtistCollectionTutController(IArtistCollectionManager& manager, SignalBus& signalBus,
                                  const TutorialConfiguration* tutorialConfig, Container& resolver);
    void Dispose();

private:
    void OnSplashClosed(const Message&) { AnnounceAtStart(life_.Token()); }
    void OnCardShown(const SongResultCardOnAnimationComplete&);
    void OnAnnounceClosed(const OnCollectionAnnouncePopupClose&);
    void OnSceneLoaded(const Message& message);
    engine::Task<> AnnounceAtStart(engine::CancelToken token);
    engine::Task<> AnnounceWhenQuiet(engine::CancelToken token);
    engine::Task<> LeadToPack(engine::CancelToken token);

    IArtistCollectionManager& _manager;
    SignalBus& _signalBus;
    const TutorialConfiguration* _resultTutConfig;
    Container& _resolver;
    SubscriptionBag subscriptions_;
    MessageSubscriptions messages_;
    bool leadsToPack_;  // when home comes next
    engine::CancelSource life_;
};

}  // namespace game
