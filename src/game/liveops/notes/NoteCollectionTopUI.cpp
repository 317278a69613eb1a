#include "game/liveops/notes/NoteCollectionTopUI.h"

#include "engine/motion/TweenValue.h"
#include "engine/particles/Particles.h"
#include "engine/time/UntilSteady.h"
#include "engine/ui/Label.h"
#include "engine/ui/layout/Layouts.h"
#include "engine/ui/widgets/Button.h"
#include "game/app/SceneManager.h"
#include "game/audio/AudioEffectManager.h"
#include "game/config/ConfigManager.h"
#include "game/kit/locks/EventSystemController.h"
#include "game/kit/screens/MergeSceneType.h"
#include "game/liveops/events/QuietScreen.h"
#include "game/liveops/notes/NoteCollectionJar.h"
#include "game/liveops/notes/NoteCollectionService.h"
#include "game/player/device/HapticFeedbackController.h"
#include "game/result/ResultNews.h"
#include "game/ui/states/VisualState.h"
#include "game/ui/views/SV_Root.h"

namespace game {

namespace {

// These have a header of their own, or no room for the bar.
bool HidesBar(MergeSceneType tab) {
    using enum MergeSceneType;
    return tab == LEADERBOARD || tab == DISCOVERY || tab == PROFILE || tab == ARTIST_COLLECTION;
}

}  // namespace

void NoteCollectionTopUI::OnCreated() {
    _service = NoteCollectionService::Find();
    if (!_service) return Owner().SetActive(false);
    UpdateCounter();
    _button->clicked += {this, &NoteCollectionTopUI::OnButton};
    _buttonClaim->clicked += {this, &NoteCollectionTopUI::OnClaim};
    _service->OnReward += {this, &NoteCollectionTopUI::OnRewarded};
    messages_.Add(MessageBusType::PlayerDataSyncFinished, {*this, [this](const Message&) { CatchUp(); }});
    messages_.Add(MessageBusType::LanguageChanged, {*this, [this](const Message&) {
                                                        if (!isFlightDue_) UpdateCounter();
                                                    }});
    messages_.Add(MessageBusType::UnlockNewSong, {*this, [this](const Message&) {  // it may have been the last one
                                                      _jar->ShowPrize(_service->GetCurrentMileStone());
                                                  }});
    messages_.Add(MessageBusType::SetSceneType, {this, &NoteCollectionTopUI::OnSceneType});
    messages_.Add(MessageBusType::OnChangeSceneType, {this, &NoteCollectionTopUI::OnSceneType});
    if (ScreenName() == HOME && HidesBar(ConfigManager::Instance().CurrentSceneType())) Owner().SetActive(false);
}

void NoteCollectionTopUI::OnEnabled() {
    ShowButtonClaim(false);
    if (_service && _service->Config().ClaimButton) Start(UpdateButtonClaimLater());
    if (isFlightDue_) effect_ = Start(Fly());  // the player was on another tab
}

void NoteCollectionTopUI::OnFirstFrame() {
    constexpr float kNarrow = 600;
    if (const engine::Entity* row = Owner().Parent()) engine::LayoutNow(*row);
    if (_shape) _shape->SetStateWithoutTransition(engine::RectBox::Need(Owner()).Width() < kNarrow ? 1 : 0);
}

void NoteCollectionTopUI::OnSceneType(const Message& message) {
    const auto* tab = message.data.Find<MergeSceneType>();
    if (!tab) return;
    Owner().SetActive(!HidesBar(*tab));
    if (*tab == MergeSceneType::SONGLIST || *tab == MergeSceneType::HOME) _particleEffectPlayed = false;
}

// ---------------------------------------------------------------- its buttons
std::string NoteCollectionTopUI::ScreenName() {
    return SceneManager::CurrentScene() == Scenes::ResultUI ? RESULT : HOME;
}

void NoteCollectionTopUI::OnButton() {
    if (SV_Root::Instance().IsPopupBusy()) return;  // the second tap on a claim, whose reward opens now
    if (isFlightDue_) CatchUp();
    _service->Analytic().LogShowFeaturePopup(ScreenName());
    SV_Root::Instance().LoadPopup(PopupID::NoteCollectionPopup);
}

// Shows all the notes in the jar at once: the player looks into it, or an account has filled it.
void NoteCollectionTopUI::CatchUp() {
    filling_.Kill();
    _service->UpdatePreviousProgressCount();
    UpdateCounter();
    UpdateButtonClaim();
}

void NoteCollectionTopUI::OnClaim() {
    _service->Analytic().LogShowClaimPopup(ScreenName());
    ShowButtonClaim(false);  // until the bar has shown what is left
    _service->ProcessMileStone();
}

void NoteCollectionTopUI::ShowButtonClaim(bool on) const {
    _buttonClaim->Owner().SetActive(on);
    _button->Owner().SetActive(!on);
    _jar->_mileStoneProgressText->Owner().SetActive(!on);  // the button stands there
}

void NoteCollectionTopUI::UpdateButtonClaim() const {
    if (_service->Config().ClaimButton)
        ShowButtonClaim(_service->GetCurrentProgressCount() >= _service->GetCurrentMileStone().NoteCount);
}

engine::Routine NoteCollectionTopUI::UpdateButtonClaimLater() {
    co_await engine::RealSeconds(_timeDelayUpdateButtonClaim);
    if (!isFlightDue_) UpdateButtonClaim();
}

// ---------------------------------------------------------------- what it shows
void NoteCollectionTopUI::UpdateCounter() const {
    const NoteCollectionMileStone& mileStone = _service->GetCurrentMileStone();
    _jar->ShowPrize(mileStone);
    _jar->ShowNumber(_service->GetCurrentProgressCount(), mileStone);
    _jar->Show(static_cast<float>(_service->GetPreviousProgressCount()), mileStone);
}

void NoteCollectionTopUI::OnRewarded() {
    SetFlightDue(false);
    UpdateCounter();
    if (!Active()) return _service->UpdatePreviousProgressCount();
    effect_.End();
    effect_ = Start(ProgressBarEffect(true));
}

void NoteCollectionTopUI::PlayEffect(EffectData effectData) {
    if (!_service || effectData.GameplayNoteCount < 1 || std::exchange(_particleEffectPlayed, true)) return;
    _effectData = effectData;
    _jar->ShowNumber(_service->GetPreviousProgressCount(), _service->GetCurrentMileStone());
    SetFlightDue(true);
    if (Active()) effect_ = Start(Fly());
}

// The result belongs to the song: the notes wait until ad and popups are through, and the card has played. On the
// result's own screen they come last: who plays on soon would not see what is offered after them.
engine::Routine NoteCollectionTopUI::Fly() {
    constexpr double kCalm = 0.5;           // seconds, in which a new level would have come
    constexpr double kCalmAfterOffers = 2;  // nothing that comes by itself on a result waits for as much
    co_await engine::UntilSteady(ScreenName() == RESULT ? kCalmAfterOffers : kCalm, [this] {
        return QuietScreen::IsUncovered() && !EventSystemController::Instance().IsLocked() && !ResultNews::IsLeft(this);
    });
    ResultNews::Add(*this);  // nothing opens over the flight
    if (_service->GetPreviousProgressCount() != _service->GetCurrentProgressCount()) {
        PlayParticles();
        co_await engine::Seconds(_interval);
        co_await Start(ProgressBarEffect(false));
    }
    SetFlightDue(false);
    if (_service->Config().ClaimButton) UpdateButtonClaim();
    else if (QuietScreen::IsThere()) _service->ProcessMileStone();  // who is leaving is paid on home or the next result
}

void NoteCollectionTopUI::SetFlightDue(bool isDue) {
    isFlightDue_ = isDue;
    if (!isDue) ResultNews::Remove(*this);
    else if (ScreenName() == HOME) ResultNews::Add(*this);
}

void NoteCollectionTopUI::PlayParticles() const {
    constexpr int kMostBursts = 15;
    if (!_noteParticle) return;
    if (_particleEndPoint && _noteIcon) {
        const auto corners = _noteIcon->WorldCorners();  // from the lower left, against the clock
        _particleEndPoint->SetPosition((corners[2] + corners[3]) / 2.0f);
    }
    if (!_noteParticle->bursts.empty())
        _noteParticle->bursts.front().times = std::clamp(_effectData.GameplayNoteCount / 2, 1, kMostBursts);
    engine::Vec3 from(0);
    if (_effectData.StartPoint) {
        const auto corners = _effectData.StartPoint->WorldCorners();
        from = (corners[0] + corners[2]) / 2.0f + (corners[3] - corners[2]) / 4.0f;
    }
    _noteParticle->Owner().SetPosition(from);
    _noteParticle->Restart();
}

engine::Routine NoteCollectionTopUI::ProgressBarEffect(bool afterReward) {
    if (!afterReward) PlayBubble();
    const NoteCollectionMileStone mileStone = _service->GetCurrentMileStone();
    const auto start = static_cast<float>(afterReward ? 0 : _service->GetPreviousProgressCount());
    const auto show = [this, mileStone](const float& progress) {
        _jar->Show(progress, mileStone);
        _jar->ShowNumber(static_cast<int>(progress), mileStone);
    };
    filling_.Kill();
    filling_ = engine::TweenOf<float>(
                   *this, [start] { return start; }, show, static_cast<float>(_service->GetCurrentProgressCount()),
                   _effectDuration)
                   .SetEase(engine::Ease::Linear)
                   .OnComplete({this, &NoteCollectionTopUI::StopBubble});
    co_await engine::Seconds(_effectDuration);
    _service->UpdatePreviousProgressCount();
    UpdateButtonClaim();
}

void NoteCollectionTopUI::PlayBubble() {
    StopBubble();
    _bubbleTween = engine::ScaleTo(_jar->_reward->Owner(), 1.2f, 0.05)
                       .SetEase(engine::Ease::OutQuad)
                       .SetLoops(-1, engine::LoopKind::Yoyo)
                       .OnStep({*this, [this] {
                                    if (_service->Config().HapticFeedback)
                                        HapticFeedbackController::Instance().PlayHaptic();
                                }});
}

void NoteCollectionTopUI::StopBubble() {
    _bubbleTween.Kill();
    _jar->_reward->Owner().SetLocalScale(engine::Vec3(1));
    if (_noteIcon) _noteIcon->Owner().SetLocalScale(engine::Vec3(1));
}

}  // namespace game
