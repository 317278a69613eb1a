#include "game/result/card/SongPointController.h"

#include "engine/motion/Ease.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/Image.h"
#include "game/audio/AudioEffectManager.h"
#include "game/config/features/EffectFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/utilities/AtOrLast.h"
#include "game/player/inventory/Counter.h"
#include "game/songs/Stars.h"

namespace game {

using namespace engine;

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
        SongAccuracyTextUI::ShowPartOf(_levelPoint, levelPoint, part);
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

}  // namespace game
