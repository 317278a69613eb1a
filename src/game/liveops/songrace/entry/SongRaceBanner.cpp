#include "game/liveops/songrace/entry/SongRaceBanner.h"

#include "engine/ui/UiTweens.h"
#include "engine/ui/widgets/Button.h"
#include "game/liveops/songrace/SongRaceService.h"

namespace game {

void SwayCrafts(const engine::Ref<engine::RectBox>& one, const engine::Ref<engine::RectBox>& other, float seconds) {
    constexpr engine::Vec2 kWay(2, 2);
    for (const auto& [craft, way] : {std::pair(one, -kWay), std::pair(other, kWay)}) {
        if (!craft) continue;
        engine::TheTweens().Kill(*craft);
        craft->SetAnchoredPosition({0, 0});
        engine::SlideTo(*craft, way, seconds).SetEase(engine::Ease::InOutSine).SetLoops(-1, engine::LoopKind::Yoyo);
    }
}

void SongRaceBanner::OnCreated() {
    ItemInSongList::OnCreated();
    if (_buttonPlay) _buttonPlay->clicked += {this, &SongRaceBanner::OnClickButtonPlay};
}

void SongRaceBanner::OnFirstFrame() {
    if (service_) analytics_.LogRaceBannerShow();
    SwayCrafts(_character1, _character2, _animationDuration);
}

void SongRaceBanner::OnClickButtonPlay() {
    if (service_) service_->EnterRace();
}

}  // namespace game
