#include "game/liveops/album/meeting/ArtistCollectionTutController.h"

#include "engine/time/UntilSteady.h"
#include "game/app/SceneManager.h"
#include "game/kit/composition/SceneSignals.h"
#include "game/kit/container/Container.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/album/IArtistCollectionManager.h"
#include "game/liveops/album/entry/CollectionPopupData.h"
#include "game/liveops/album/meeting/AlbumAnnouncement.h"
#include "game/liveops/album/tables/ArtistCollectionSignals.h"
#include "game/liveops/events/QuietScreen.h"
#include "game/result/ResultSceneController.h"
#include "game/tutorial/steps/TutorialStep.h"
#include "game/ui/views/SV_Root.h"

namespace game {

ArtistCollectionTutController::ArtistCollectionTutController(IArtistCollectionManager& manager, SignalBus& signalBus,
                                                             const TutorialConfiguration* tutorialConfig,
                                                             Container& resolver)
    : _manager(manager),
      _signalBus(signalBus),
      _resultTutConfig(tutorialConfig),
      _resolver(resolver),
      leadsToPack_(manager.IsAnnouncePopupShown()) {
    LogV2::Log(std::string("TutController isDone: ") + (manager.IsTutorialDone() ? "True" : "False"));
    if (manager.IsTutorialDone() && manager.IsAnnouncePopupShown()) return;  // nothing is left to do
    using Me = ArtistCollectionTutController;
    messages_.Add(MessageBusType::SplashSceneClose, {this, &Me::OnSplashClosed});
    messages_.Add(MessageBusType::OnSceneLoaded, {this, &Me::OnSceneLoaded});
    subscriptions_.Add(signalBus.Subscribe<OnCollectionAnnouncePopupClose>({this, &Me::OnAnnounceClosed}))
        .Add(signalBus.Subscribe<SongResultCardOnAnimationComplete>({this, &Me::OnCardShown}));
}

void ArtistCollectionTutController::Dispose() {
    life_.Cancel();
    messages_.Clear();
    subscriptions_.Dispose();
}

// ---------------------------------------------------------------- the announcement
engine::Task<> ArtistCollectionTutController::AnnounceAtStart(engine::CancelToken) {
    co_await engine::Seconds(0.5);
    if (SceneManager::CurrentScene() == Scenes::MergeSceneUI_3) co_await AnnounceWhenQuiet(life_.Token());
}

// The installation's first result leads on to the next song by itself.
void ArtistCollectionTutController::OnCardShown(const SongResultCardOnAnimationComplete&) {
    const auto* result = ResultSceneController::Instance();
    if (!result || !result->IsFirst()) AnnounceWhenQuiet(life_.Token());
}

// It has to be due before and after the wait, in which a tour may open the first pack. Who leaves the screen ends the
// wait; the next result begins another one, once its score was shown.
engine::Task<> ArtistCollectionTutController::AnnounceWhenQuiet(engine::CancelToken) {
    constexpr double kCalm = 1.5;  // seconds, until a result's points have flown, and a new level would have come
    if (!IsAlbumAnnouncementDue(_manager)) co_return;
    const Scenes scene = SceneManager::CurrentScene();
    co_await engine::UntilSteady(kCalm, [scene] {
        return SceneManager::CurrentScene() != scene ||
               (QuietScreen::IsQuiet() && !SV_Root::Instance().IsBlockingPopup());
    });
    if (SceneManager::CurrentScene() != scene || !IsAlbumAnnouncementDue(_manager)) co_return;
    SV_Root::Instance().LoadPopup(PopupID::CollectionAnnouncePopup, CollectionGeneralPopupData{&_manager, &_signalBus},
                                  true, -1);
}

// ---------------------------------------------------------------- the tour
void ArtistCollectionTutController::OnAnnounceClosed(const OnCollectionAnnouncePopupClose&) {
    if (!_resultTutConfig) return;
    leadsToPack_ = true;
    LogV2::Log("OnCollectionAnnouncePopupClose: " + _resultTutConfig->TutorialID);
    _resultTutConfig->RunTutorialSteps(_resolver, "", true);
}

void ArtistCollectionTutController::OnSceneLoaded(const Message& message) {
    if (message.data.Or(Scenes::IntroScene) == Scenes::MergeSceneUI_3) LeadToPack(life_.Token());
}

engine::Task<> ArtistCollectionTutController::LeadToPack(engine::CancelToken) {
    constexpr double kCalm = 0.5;  // seconds
    const auto isWanted = [this] {
        return leadsToPack_ && _manager.IsAnnouncePopupShown() && !_manager.IsTutorialDone() &&
               _manager.ArtistFragment() > 0 && SceneManager::CurrentScene() == Scenes::MergeSceneUI_3;
    };
    co_await engine::UntilSteady(kCalm, [&] { return !isWanted() || QuietScreen::IsQuiet(); });
    if (!_resultTutConfig || !isWanted()) co_return;
    leadsToPack_ = false;
    _resultTutConfig->RunTutorialSteps(_resolver, "", false);
}

}  // namespace game
