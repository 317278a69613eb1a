#pragma once
#include "engine/scene/Component.h"
#include "game/kit/container/Injected.h"

namespace engine {
class CanvasGroup;
class Image;
class Label;
}  // namespace engine

namespace game {

class ISongRaceManager;

// Counts down the free revives that a race has won, and then goes.
class SongRaceReviveCountDown : public engine::Component, public Injected<SongRaceReviveCountDown> {
public:
    engine::Ref<engine::Label> _countDownText;
    engine::Ref<engine::Image> _reviveIcon;
    engine::Ref<engine::CanvasGroup> _canvasGroup;

    void Construct(ISongRaceManager* songRaceManager) { manager_ = songRaceManager; }
    DESCRIBED(SongRaceReviveCountDown, _countDownText, _reviveIcon, _canvasGroup)

private:
    void OnEnabled() override;
    engine::Routine UpdateCountDown();
    engine::Task<> UpdateReviveIcon();

    ISongRaceManager* manager_ = nullptr;
};

}  // namespace game
