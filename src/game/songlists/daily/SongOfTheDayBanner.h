#pragma once
#include "engine/motion/Ease.h"
#include "engine/motion/Tween.h"
#include "game/kit/container/Injected.h"
#include "game/songlists/daily/DailySongChoiceService.h"
#include "game/songlists/list/CellView.h"

namespace game {

// The row of the home list that opens the choice of the song of the day, until one is chosen.
class SongOfTheDayBanner : public ItemInSongList, public Injected<SongOfTheDayBanner> {
public:
    float _bounceDuration = 0.1f;
    float _scaleUpX = 1.03f, _scaleUpY = 0.99f, _scaleDownX = 0.97f, _scaleDownY = 1.01f;
    engine::Ease _easeType = engine::Ease::OutQuad;

    void Construct(DailySongChoiceService* service) { service_ = service; }
    void OnClickButtonCard() override;
    void PlayBounceEffect();
    DESCRIBED(SongOfTheDayBanner, _bounceDuration, _scaleUpX, _scaleUpY, _scaleDownX, _scaleDownY, _easeType)

private:
    DailySongChoiceService* service_ = nullptr;
    engine::Tween bounce_;
};

}  // namespace game
