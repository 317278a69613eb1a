#include "game/liveops/album/meeting/ArtistCollectionTutController.h"

#include "engine/time/UntilSteady.h"
#include "game/app/SceneManager.h"
#include "game/kit/composition/SceneSignals.h"
#include "game/kit/container/Container.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/album/IArtistCollectionManager.h"
#include "game/liveops/album/entry/AlbumQuiet.h"
#include "game/liveops/album/entry/CollectionPopupData.h"
#include "game/liveops/album/tables/ArtistCollectionSignals.h"
#include "game/liveops/events/QuietScreen.h"
#include "game/tutorial/steps/TutorialStep.h"
#include "game/ui/views/SV_Root.h"

namespace game {

namespace {

constexpr int kFramesBetweenLooks = 5;

}  // namespace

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

// A tour is no reason to wait: what it leads to would be taken for an album that nobody has opened.
bool ArtistCollectionTutController::CanNotShowPopup() const { return IsViewShown() || !QuietScreen::IsThere(); }

// ---------------------------------------------------------------- the announcement
// The result's scene has a turn for it among its own popups.
void ArtistCollectionTutController::OnCardShown(const SongResultCardOnAnimationComplete&) {
    if (SceneManager::CurrentScene() != Scenes::ResultUI) CheckLater(0, life_.Token());
}

engine::Task<> ArtistCollectionTutController::CheckLater(double delay, engine::CancelToken) {
    if (delay > 0) co_await engine::Seconds(delay);
    while (CanNotShowPopup()) {
        for (int i = 0; i < kFramesBetweenLooks; ++i) co_await engine::NextFrame();
    }
    CheckIfNeedToShowAnnouncePopup();
}

void ArtistCollectionTutController::CheckIfNeedToShowAnnouncePopup() {
    const bool isNew = !_manager.IsAnnouncePopupShown() && _manager.IsEnable();
    const bool isUnfinished =
        _manager.IsAnnouncePopupShown() && !_manager.IsTutorialDone() && _manager.ArtistFragment() == 0;
    if (!isNew && !isUnfinished) return;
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
