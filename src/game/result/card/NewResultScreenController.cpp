#include "game/result/card/NewResultScreenController.h"

#include "engine/base/text/Text.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Ease.h"
#include "engine/motion/TweenValue.h"
#include "engine/particles/Particles.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/audio/AudioEffectManager.h"
#include "game/config/features/EffectFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/locks/EventSystemController.h"
#include "game/player/GlobalService.h"
#include "game/player/inventory/Counter.h"
#include "game/songlists/SongCover.h"
#include "game/songs/SongTitle.h"
#include "game/ui/images/LoadWebImage.h"

namespace game {

using namespace engine;

namespace {

constexpr int kStars = 3;

void ShowPartOf(const Ref<Label>& text, int value, float part) {
    if (text) text->SetNumber(static_cast<int>(static_cast<double>(value) * part));
}

template <class T>
T AtOrLast(const std::vector<T>& list, std::size_t index) {
    return list.empty() ? T() : list[std::min(index, list.size() - 1)];
}

}  // namespace

void SongAccuracyTextUI::ShowPart(const Data& data, float part) const {
    ShowPartOf(_perfectPoint, data.perfect, part);
    ShowPartOf(_greatPoint, data.great, part);
    ShowPartOf(_goodPoint, data.good, part);
    ShowPartOf(_badPoint, data.bad, part);
}

void SongAccuracyTextUI::SetActivePointType(PointType type, bool isActive) const {
    const Ref<Entity> containers[] = {_perfectPointContainer, _greatPointContainer, _goodPointContainer,
                                      _badPointContainer};
    if (const Ref<Entity>& container = containers[static_cast<int>(type)]) container->SetActive(isActive);
}

SongAccuracyTextUI* SongPointController::GetAccuracyTextContainer() const {
    const auto [isOn, texts] = Singleton::FeatureConfig().AccuracyText.FetchConfigs();
    return (isOn && texts.IsNewUI() && _newSongAccuracyTextUI ? _newSongAccuracyTextUI : _songAccuracyTextUI).Get();
}

Routine SongPointController::ShowPoint(int levelPoint, SongAccuracyTextUI::Data data, float eachAnimTime) {
    AudioEffectManager::Instance().PlayScoreCountSound();
    const Ref<SongAccuracyTextUI> counts = GetAccuracyTextContainer();
    if (counts) counts->Owner().SetActive(true);
    for (float part = 0; part < 1;) {
        part = eachAnimTime > 0 ? std::min(part + eachAnimTime * TheClock().delta, 1.0f) : 1;
        ShowPartOf(_levelPoint, levelPoint, part);
        if (counts) counts->ShowPart(data, part);
        co_await NextFrame();
    }
}

void SongPointController::ShowBadgeIfCan(float badgeAnimTime) const {
    constexpr int kAllPerfect = 1, kWithoutSlip = 10;
    const int state = TheCounter().GetTextStateWhenFinishSong();
    const bool hasBadge = state == kAllPerfect || state == kWithoutSlip || TheCounter().star >= kStars;
    _badgeImage->Owner().SetActive(hasBadge);
    if (!hasBadge) return;
    _badgeImage->SetSprite(AtOrLast(_badgeSprites, state == kAllPerfect ? 0 : state == kWithoutSlip ? 1 : 2));
    ScaleTo(_badgeImage->Owner(), 1.0f, badgeAnimTime).From(Vec3(0)).SetEase(Ease::OutElastic);
    AudioEffectManager::Instance().PlayBadgeSound();
}

void SongPointController::SetActivePointType(SongAccuracyTextUI::PointType type, bool isActive) const {
    for (const auto& layout : {_songAccuracyTextUI, _newSongAccuracyTextUI}) {
        if (layout) layout->SetActivePointType(type, isActive);
    }
}

void StarAndCrownController::OnCreated() {
    for (const Ref<Entity>& icon : _starsAndCrowTransform) icon->SetLocalScale(Vec3(0));
    if (TheCounter().star > kStars) return;
    for (const auto* parts : {&_starsAndCrowTransform, &_starAndCrowBG}) {
        for (std::size_t crown = kStars; crown < parts->size(); ++crown) (*parts)[crown]->SetActive(false);
    }
}

Routine StarAndCrownController::ShowStarAndCrow(int sumOfStarAndCrow, float animTime) {
    for (int i = 0; const Ref<Entity>& icon : _starsAndCrowTransform) {
        icon->SetActive(true);
        if (i >= sumOfStarAndCrow) continue;
        ScaleTo(*icon, 1.0f, animTime).SetEase(Ease::Linear);
        AudioEffectManager::Instance().PlayStarAndCrowSound(i++);
        co_await Seconds(animTime);
    }
}

void SongCoverController::UpdateInfo(int songID, const std::string& songName, const std::string& artistName,
                                     const std::string& difficultyState, const std::string& songCoverUrl) const {
    static constexpr std::string_view kDifficulties[] = {"easy", "normal", "hard", "expert", "master", "hell"};
    _songNameText->SetText(songName);
    _artistNameText->SetText(artistName);
    ConfigSongDataItem song;
    song.id = songID;
    if (const Ref<Sprite> builtIn = SongCover::BuiltIn(song)) _loadWebImage->GetImage()->SetSprite(builtIn);
    else _loadWebImage->ForceUpdateImgUrl(songCoverUrl);

    const auto index =
        static_cast<std::size_t>(std::ranges::find(kDifficulties, ToLower(difficultyState)) - kDifficulties);
    Color color = AtOrLast(_difficultyColors, index);
    color.a = 1;
    _songDifficultyImage->SetSprite(AtOrLast(_difficultySprites, index));
    _songDifficultyImage->color = color;
    if (_circleGlow) _circleGlow->start.color = Shade(color);
}

void NewResultScreenController::UpdateInfo() const {
    const SongPtr song = GlobalService::Instance().CurrentSongPlay();
    if (!song || !_songCoverController) return;
    _songCoverController->UpdateInfo(song->id, TitleOf(*song), ArtistOf(*song), song->difficulty, song->squareCover);
}

void NewResultScreenController::SetIsNewHighScore(bool isNewHigh) {
    isNewHighScore_ = isNewHigh;
    if (_newRecordFrame) _newRecordFrame->SetActive(isNewHigh);
}

void NewResultScreenController::SetActivePointType(SongAccuracyTextUI::PointType type, bool isActive) const {
    if (_songPointController) _songPointController->SetActivePointType(type, isActive);
}

void NewResultScreenController::Activate() {
    if (animationFinished_ || !animation_.Done() || !_songPointController || !_starAndCrowController) return;
    _newRecordGO->SetActive(false);
    if (_newResultScrollAnim) _newResultScrollAnim->SetEnabled(true);
    animation_ = Start(PlayAnimation());
}

Routine NewResultScreenController::PlayAnimation() {
    constexpr double kPause = 0.3;
    EventSystemController::Instance().AddEventSystemLocker(*this);
    const Counter& play = TheCounter();
    co_await Until([this] { return _starAndCrowController->Active(); });
    co_await _songPointController->ShowPoint(play.score, {play.perfect, play.great, play.good, play.bad},
                                             _eachTextAnimTime);
    if (isNewHighScore_) PlayNewRecordEffect();
    co_await Seconds(kPause);
    co_await _starAndCrowController->ShowStarAndCrow(play.star, _eachStarAnimTime);
    co_await Seconds(kPause);
    _songPointController->ShowBadgeIfCan(_badgeAnimTime);
    EventSystemController::Instance().RemoveEventSystemLocker(*this);
    animationFinished_ = true;
    OnAnimationCompelete();
}

void NewResultScreenController::PlayNewRecordEffect() const {
    _newRecordGO->SetActive(true);
    ScaleTo(*_newRecordGO, 1.0f, 0.5).From(Vec3(0)).SetEase(Ease::OutElastic);
    AudioEffectManager::Instance().PlayNewRecordSound();
}

void NewResultScreenController::OnDisabled() { EventSystemController::Instance().RemoveEventSystemLocker(*this); }

}  // namespace game
