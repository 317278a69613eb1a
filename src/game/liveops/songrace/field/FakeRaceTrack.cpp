#include "game/liveops/songrace/field/FakeRaceTrack.h"

#include "engine/base/math/Random.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/widgets/Button.h"
#include "game/assets/labels/AddressableAssetsDatabase.h"
#include "game/audio/AudioEffectManager.h"
#include "game/kit/locks/EventSystemController.h"
#include "game/liveops/songrace/field/RaceField.h"
#include "game/liveops/songrace/screens/SongRaceFakeUI.h"
#include "game/player/PlayerDataModel.h"
#include "game/player/PlayerDataService.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/states/VisualState.h"

namespace game {

using namespace engine;

namespace {

float About(float value, float variance) { return value * TheRandom().Float(1 - variance, 1 + variance); }

}  // namespace

void FakeRaceTrack::OnCreated() {
    _carHolder->SetPosition(_initPointTransform->Position());
    StartIdleAnimation();
}

void FakeRaceTrack::OnDisabled() {
    EndMove();
    StopListening();
}

// The crafts bob and puff out of step.
void FakeRaceTrack::StartIdleAnimation() {
    SlideTo(*_carBobRect, {0, -About(_bobAmplitude, _bobRandomVariance)}, About(_bobDuration, _bobRandomVariance))
        .SetEase(Ease::InOutSine)
        .SetLoops(-1, LoopKind::Yoyo);
    _fireEffectGraphic->values.Set("_PuffLifetime", About(_puffLifetime, _puffLifetimeVariance));
}

// ---------------------------------------------------------------- the racer
void FakeRaceTrack::Show(const SongRaceRacer& racer, int goal, Ref<Sprite> craft) {
    _visualState->SetState(racer.IsPlayer ? 1 : 0);
    _trackImage->sprite = racer.IsPlayer ? _userTrackSprite : _defaultTrackSprite;
    _raceAvatarImage->sprite = craft;
    _userNameText->text = racer.IsPlayer ? LocalizationData::Get("race.you") : racer.Name;
    UpdateUserAvatarSprite(racer.IsPlayer ? PlayerDataService::Instance().GetPlayerData().avatarId : racer.Avatar);
    SetRacePosition(racer.Rank);
    _climbArrowIndicator->SetActive(racer.IsPlayer && racer.Rank > 1);
    SetStars(racer.Stars, goal);
}

Task<> FakeRaceTrack::UpdateUserAvatarSprite(std::string id) {
    if (const Ref<Sprite> face = co_await AddressableAssetsDatabase::GetAvatar(id)) _userAvatarImage->sprite = face;
}

void FakeRaceTrack::SetRacePosition(int position) {
    _trackRank = std::clamp(position, 1, 5);
    if (const auto* badge = _badgeSprites.Find(std::to_string(_trackRank))) _badgeImage->sprite = *badge;
    UpdateCase(false);
}

void FakeRaceTrack::UpdateCase(bool isEnd) {
    const Ref<Sprite>* picture = _caseSpriteDic.Find(_trackRank);
    if (picture) _caseImage->sprite = _caseEffectImage->sprite = *picture;
    _caseImage->Owner().SetActive(picture && !isEnd);
    _caseImage->Owner().SetLocalScale(Vec3(1));
    _caseEffect->SetActive(picture && isEnd);
}

// ---------------------------------------------------------------- the way up
void FakeRaceTrack::SetStars(int stars, int maxStars) {
    _starText->SetNumber(stars);
    if (std::exchange(_currentStars, stars) == stars) return;
    const float progress =
        maxStars < 1 ? 0 : std::clamp(static_cast<float>(stars) / static_cast<float>(maxStars), 0.0f, 1.0f);
    const Entity& lane = *_carHolder->Parent();
    const float start = lane.ToLocal(_startPointTransform->Position()).y;
    const float finish = lane.ToLocal(_finishLineTransform->Position()).y;
    _moveStartPosition = _targetLocalPosition = _carHolder->LocalPosition();
    _targetLocalPosition.y = start + progress * (finish - start);
    _moveElapsedTime = 0;
    _isMoving = true;
    EventSystemController::Instance().AddEventSystemLocker(*this);
}

void FakeRaceTrack::OnFrame() {
    if (!_isMoving) return;
    _moveElapsedTime += TheClock().delta;
    const float part = std::min(_moveElapsedTime / MOVE_ANIMATION_DURATION, 1.0f);
    _carHolder->SetLocalPosition(Mix(_moveStartPosition, _targetLocalPosition, part));
    if (part >= 1) EndMove();
}

void FakeRaceTrack::EndMove() {
    _isMoving = false;
    EventSystemController::Instance().RemoveEventSystemLocker(*this);
}

void FakeRaceTrack::ResetUI() {
    _carHolder->SetPosition(_startPointTransform->Position());
    _caseEffect->SetActive(false);
}

// ---------------------------------------------------------------- the end
void FakeRaceTrack::PlayEndEffect(bool isPlayerTrack, bool playPlayerOutroAnimation) {
    _climbArrowIndicator->SetActive(false);
    if (!isPlayerTrack) {
        const Ref<Entity> prize = _caseImage->Owner();
        ScaleTo(*prize, 0, 0.5).SetEase(Ease::InCubic).OnComplete({*this, [prize] { prize->SetActive(false); }});
        return;
    }
    Listen(*_trackButton, _trackButton->clicked, {this, &FakeRaceTrack::OpenResultPopup});
    Listen(*_claimButton, _claimButton->clicked, {this, &FakeRaceTrack::OpenResultPopup});
    AudioEffectManager::Instance().PlaySound(_showClaimButtonSound);
    if (playPlayerOutroAnimation) Start(PlayPlayerOutroThenShowCaseEffect());
    else UpdateCase(true);
}

// The craft flies off the top, and its case begins to glow.
Routine FakeRaceTrack::PlayPlayerOutroThenShowCaseEffect() {
    constexpr float kBeyondTop = 200;
    EndMove();
    const float top = RectBox::Need(*_carHolder->Parent()).Area().Top();
    MoveLocalYTo(*_carHolder, top + kBeyondTop, 1).SetEase(Ease::InBack);
    co_await Seconds(0.9);
    UpdateCase(true);
}

void FakeRaceTrack::OpenResultPopup() {
    if (auto* screen = Owner().GetAbove<SongRaceFakeUI>()) screen->OpenResult();
}

}  // namespace game
