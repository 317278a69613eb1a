#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace game {

class LavaQuestTimer;

// The bar over the lake: the stage, who is left of a hundred, the time, and the way out.
class LavaQuestUI : public engine::Component {
public:
    engine::Ref<engine::Label> _stageText, _playerCountText;
    engine::Ref<LavaQuestTimer> _lavaQuestTimer;
    engine::Ref<engine::Button> _btnClose;
    float _soundVolume = 0.5f;
    int _maxPlayer = 100;

    void UpdateStageText(int stageIndex, bool isPlaySound);
    void UpdatePlayerCountText(int playerCount, bool isPlaySound);
    void OnclickClose();
    DESCRIBED(LavaQuestUI, _stageText, _playerCountText, _lavaQuestTimer, _btnClose, _soundVolume, _maxPlayer)

private:
    void OnFirstFrame() override;
    void OnDestroyed() override;
    static engine::Tween Pop(const engine::Label& label, float scale, double seconds);

    int _playerCount = 0;  // as shown
    engine::Tween _countTween, _stagePop, _countPop;
};

}  // namespace game
